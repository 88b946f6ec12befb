#!/bin/bash
# Brings the machine, one build and the game's pictures, sounds and fonts up to date:
#   tools/setup.sh PRESET [TARGET...]
set -e
cd "$(dirname "$(realpath "$0")")/.."
preset=$1
shift

fail() {
    echo "$*" >&2
    exit 1
}

# Only the missing packages are asked for, so that nothing is waited for when all are there.
installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p')
missing=$(grep -vxF "$installed" packages.txt | xargs)
if [ -n "$missing" ]; then
    root=
    [ "$(id -u)" = 0 ] || root=sudo
    by_hand="Please install these packages, then try again: $missing"
    command -v apt-get >/dev/null || fail "There is no apt-get here. $by_hand"
    [ -z "$root" ] || command -v sudo >/dev/null || fail "There is no sudo here. $by_hand"
    echo "Installing $missing"
    get() { $root env DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=300 "$@"; }
    get update || true  # one source out of reach need not matter
    get install -y --no-install-recommends $missing || fail "apt-get could not do it. $by_hand"
fi

[ -e "build/$preset/build.ninja" ] || cmake --preset "$preset"
targets=()
[ $# = 0 ] || targets=(--target "$@")
cmake --build "build/$preset" "${targets[@]}"

[ "$preset" = play ] || exit 0
tools/fonts/bring-fonts.sh build/resources
build/play/make-resources build/resources
