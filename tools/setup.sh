#!/bin/bash
# Brings the machine, one build and the game's pictures, sounds and fonts up to date:
#   tools/setup.sh PRESET [TARGET...]
# With PICTURES=--beginning it draws only what the player needs at first.
set -e
cd "$(dirname "$(realpath "$0")")/.."
preset=$1
shift

# Without this the script would go on after Ctrl-C: apt-get finishes what it is doing as usual.
trap 'exit 130' INT

fail() {
    echo "$*" >&2
    exit 1
}

# CMake can't handle a path with an unpaired square bracket.
unpaired=$(sed 's/\[[^][]*\]//g' <<<"$PWD")
[[ $unpaired != *[][]* ]] || fail "The game can't be built in a folder whose name has a single square" \
    "bracket. Please rename it, then try again: $PWD"

# Two starts at once would spoil each other's files. If this script is killed, the build that it has
# started keeps the lock.
takeTurnAt() {
    exec 9<"$1"
    flock -n 9 || {
        echo "Waiting for another start that sets up the game"
        flock 9
    }
}
takeTurnAt .

# Asks only for missing packages, so that nobody waits when all are there.
installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p')
missing=$(grep -vxF "$installed" packages.txt | xargs)
if [ -n "$missing" ]; then
    command -v apt-get >/dev/null ||
        fail "There is no apt-get here. Please install these packages, then try again: $missing"
    root=
    if [ "$(id -u)" != 0 ]; then
        root=sudo
        { command -v sudo >/dev/null && sudo true; } || fail "Packages are missing, and installing" \
            "them takes an administrator's rights. Please type this as root, then try again:
apt-get update && apt-get install -y --no-install-recommends $missing"
    fi
    asRoot() {  # without the lock: a package may start a service that stays
        $root env LC_ALL=C DEBIAN_FRONTEND=noninteractive "$@" 9<&-
    }
    get() { asRoot apt-get -q -o DPkg::Lock::Timeout=300 "$@"; }
    echo "Looking for packages"
    # If one package source is out of reach, that may not matter.
    sources=$(get -o Acquire::Retries=0 update 2>&1) || true
    if grep -q '^Err:' <<<"$sources" && ! grep -qE '^(Hit|Get):' <<<"$sources"; then
        fail "The network is out of reach, and these packages are missing: $missing
$(grep -m 1 -A 1 '^Err:' <<<"$sources")"
    fi
    echo "Installing $missing"
    # After a power cut apt-get refuses to work until the unfinished packages are configured, and
    # never mends by itself those that were cut off while they were replaced. If this fails, apt-get
    # says why below.
    asRoot dpkg --configure -a </dev/null 2>/dev/null || true
    torn=$(dpkg-query -W -f='${db:Status-Eflag} ${binary:Package}\n' | sed -n 's/^reinstreq //p')
    [ -z "$torn" ] || get install --reinstall -y --no-install-recommends $torn || true
    get install -y --no-install-recommends $missing ||
        fail "apt-get could not install the packages; its last lines say why."
fi

mkdir -p build && { [ -w . ] || [ -w build ]; } ||
    fail "Nothing can be written in $PWD, so nothing can be built there." \
        "Please copy the folder to a place of your own, then try again."
foreign=$(find build ! -writable -print -quit 2>/dev/null || true)
[ -z "$foreign" ] || fail "$foreign belongs to $(stat -c %U "$foreign"), so nothing can be built." \
    "Please type this, then try again:
sudo chown -R $(id -un) $PWD/build"

# Each build has its own lock, so that players don't wait for the one that looks for memory faults.
mkdir -p "build/$preset"
takeTurnAt "build/$preset"
# This file names the programs that the last build has made. It is dated at the start of that build:
# what has changed since isn't in them.
finished=build/$preset.finished
beginAnew() {
    rm -f "$finished"
    find "build/$preset" -mindepth 1 -delete  # the folder stays, and with it the lock
}

# After the clock was set back, a file dated in the future would count as changed again and again,
# or hide the next change.
find . \( -path ./build -o -path ./.git \) -prune -o -newermt '10 seconds' -exec touch {} + || true

# A build remembers its folder's path: after a move, or in a copy, it would go on in the old one.
cache=build/$preset/CMakeCache.txt
if [ -s "$cache" ] && ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$cache"; then
    echo "The game's folder has another place now, so the program is built anew"
    beginAnew
fi
# ninja only compares dates, but a system update brings libraries and headers that are older than
# the build.
if ldd "build/$preset"/{velmarch,make-resources} 2>&1 | grep -qE '(=>|version .*) not found'; then
    echo "The system no longer has a library that the program needs, so it is built anew"
    beginAnew
fi

isDiskFull() {  # for so many KB
    left=$(df --output=avail build | tail -1)
    [ "$left" -lt "$1" ]
}
isFinished() {
    local changed text program
    grep -qsE "^(everything|$*( .*)?)$" "$finished" || return 1
    # What counts is when a file arrived here: one from a backup or archive may be dated long ago.
    changed=$(find CMake* src texts tools tests -newercm "$finished" -print -quit &&
        find "$finished" -newermt '10 seconds') && [ -z "$changed" ] || return 1
    for text in texts/*.txt; do cmp -s "$text" "build/resources/$text" || return 1; done
    for program in "$@"; do  # whole, and by that build
        [ "$program" = texts ] ||
            [ -n "$(find "build/play/$program" -size +0 ! -newermc "$finished" 2>/dev/null)" ] ||
            return 1
    done
}
# Players get a finished game as it is. ninja would rebuild everything after each update of the
# system's headers, and every time in a folder named "Anna's games", where it misreads what a source
# includes.
# A power cut leaves empty files that count as built. They are built again, and so is what is dated
# in the future; but not on a full disk, where that fails and can cost the program.
findDamaged() { find "build/$preset" -type f \( -empty -o -newermt '10 seconds' \) "$@" 2>/dev/null || true; }
isKept=
if [ -n "$PICTURES" ] && { [ -z "$(findDamaged -print -quit)" ] || isDiskFull 100000; } && isFinished "$@"; then
    isKept=1
elif [ -n "$(findDamaged -print -delete)" ]; then
    rm -f "build/$preset/build.ninja"
fi

# Filling the compiler's cache makes a build take half as long again, which players never get back.
# A cache that already holds something is used.
if [ -n "$PICTURES" ] && ccache --print-stats | grep -qxP 'files_in_cache\t0'; then
    export CCACHE_DISABLE=1
fi
targets=()
[ $# = 0 ] || targets=(--target "$@")
made=${*:-everything}
build() {
    echo "$made" >"$finished.soon"
    { [ -e "build/$preset/build.ninja" ] || cmake --preset "$preset"; } &&
        cmake --build "build/$preset" "${targets[@]}" && mv "$finished.soon" "$finished"
}
if [ -z "$isKept" ] && ! build; then
    ! isDiskFull 500000 || fail "The build has failed. The disk is nearly full, which may be why:" \
        "$((left / 1000)) MB are left."
    # Players can't know that a build is damaged, so it is started over for them. That wouldn't help
    # if the code or the memory is at fault, which a second try shows.
    [ -n "$PICTURES" ] || exit 1
    echo "The build has failed. It is tried once more"
    fault=':[0-9]+:[0-9]+: (fatal )?error:|CMake Error at CMakeLists|Parse error'
    fault+='|signal terminated program|terminated with signal 9'
    if ! says=$(set -o pipefail && build 2>&1 | tee >(cat >&2)); then
        ! grep -qE "$fault" <<<"$says" || exit 1
        echo "The build was damaged, so the program is built anew"
        beginAnew
        build
    fi
fi

[ "$preset" = play ] || exit 0
# The build may lack what was saved while it ran, and a picture would stay as it was.
[ -n "$isKept" ] || isFinished "$@" || build
tools/fonts/bring-fonts.sh build/resources
exec 9<&-
draw="build/play/make-resources build/resources"
if [ -n "$PICTURES" ]; then
    # ./test or another start may be drawing. Then that one is asked for these pictures, and nobody
    # waits until it is done.
    $draw --ask
    flock -n -E 0 build/resources $draw $PICTURES
else
    flock -n build/resources true || echo "Waiting for another program that draws the game's pictures"
    flock build/resources $draw
fi
