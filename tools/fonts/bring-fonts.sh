#!/bin/bash
# Copies the game's fonts, with their licences, into its resources: bring-fonts.sh FOLDER
set -e
tools=$(dirname "$(realpath "$0")")
mkdir -p "$1/licences"
target=$(realpath "$1")
packages=$tools/../../build/fonts
cmp -s "$tools/fonts.txt" "$packages/brought.txt" && [ -e "$target/Prime Regular.ttf" ] && exit

mkdir -p "$packages"
npm install --silent --no-save --ignore-scripts --prefix "$packages" \
    @expo-google-fonts/oswald@0.4.2 @expo-google-fonts/marck-script@0.4.1
grep -v '^#' "$tools/fonts.txt" | while IFS='|' read -r name font licence; do
    cd "$packages/node_modules"
    mkdir -p "$(dirname "$target/$name")"
    cp "$font" "$target/$name"
    cp "$licence" "$target/licences/$(basename "$name").txt"
done
cp "$tools/fonts.txt" "$packages/brought.txt"
