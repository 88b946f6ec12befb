#!/bin/bash
# Copies the game's fonts, with their licenses, into its resources: bring-fonts.sh FOLDER
set -e
tools=$(dirname "$(realpath "$0")")
mkdir -p "$1/licences"
target=$(realpath "$1")
cmp -s "$tools/fonts.txt" "$target/licences/fonts.txt" && exit

cd "$tools/../../assets/fonts"
grep -v '^#' "$tools/fonts.txt" | while IFS='|' read -r name font licence; do
    mkdir -p "$(dirname "$target/$name")"
    cp "$font" "$target/$name"
    cp "$licence" "$target/licences/$(basename "$name").txt"
done
cp "$tools/fonts.txt" "$target/licences"
