#!/usr/bin/env bash
# tools/build calls CMake for a new build, changed presets and other settings, and again if it was interrupted.
set -euo pipefail

folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
mkdir -p "$folder"/{bin,tools,build/release}
cp tools/build "$folder/tools"
ln -s /bin/true "$folder/tools/setup"
echo old >"$folder/CMakePresets.json"
cat >"$folder/bin/cmake" <<'CMAKE'
#!/bin/sh
[ "$1" = --preset ] || exit 0
echo call >>calls
touch build/release/CMakeCache.txt
[ ! -e interrupted ] && echo " XDG_CONFIG_HOME=$XDG_CONFIG_HOME " >build/release/build.ninja
CMAKE
chmod +x "$folder/bin/cmake"

# calls COUNT SETTINGS: builds twice with these settings, and expects this many calls of CMake.
calls() {
    : >"$folder/calls"
    for _ in first again; do
        PATH=$folder/bin:$PATH XDG_CONFIG_HOME=$2 "$folder/tools/build" farm 2>/dev/null || true
    done
    test "$(wc -l <"$folder/calls")" = "$1"
}
calls 1 /mine
echo new >"$folder/CMakePresets.json"
touch "$folder/build/release/build.ninja" # ninja writes it, too, but doesn't read the presets
calls 1 /mine
calls 1 /other
touch "$folder/interrupted"
calls 2 /mine
rm "$folder/interrupted"
calls 1 /other
calls 0 /other
