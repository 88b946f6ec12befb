#!/bin/bash
# Copies the game's fonts, with their licences, into its resources: bring-fonts.sh FOLDER
set -e
tools=$(dirname "$(realpath "$0")")
mkdir -p "$1/licences"
target=$(realpath "$1")
packages=$tools/../../build/fonts
cmp -s "$tools/fonts.txt" "$packages/brought.txt" && [ -e "$target/Prime Regular.ttf" ] && exit

mkdir -p "$packages"
if ! npm install --silent --no-save --ignore-scripts --fetch-timeout=20000 --prefix "$packages" \
    @expo-google-fonts/oswald@0.4.2 @expo-google-fonts/marck-script@0.4.1; then
    echo "npm could not bring the fonts. Please see to it that it reaches its registry." >&2
    exit 1
fi
grep -v '^#' "$tools/fonts.txt" | while IFS='|' read -r name font licence; do
    cd "$packages/node_modules"
    mkdir -p "$(dirname "$target/$name")"
    cp "$font" "$target/$name"
    cp "$licence" "$target/licences/$(basename "$name").txt"
done
cp "$tools/fonts.txt" "$packages/brought.txt"
