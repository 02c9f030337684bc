#!/usr/bin/env bash
# What tools/setup takes over from before: keys and saves in folders of their old name, builds of another place.
# With --check it only tells.
set -euo pipefail

home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
copy=$home/project
mkdir -p "$copy"/{tools,build/release} "$home"/{.config,.local/share}/farm
cp tools/setup "$copy/tools"
ln -s "$PWD"/{node_modules,package-lock.json} "$copy"
echo "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" >"$copy/build/release/CMakeCache.txt"
echo "EncryptionKey = old" >"$home/.config/farm/settings.conf"
touch "$home/.local/share/farm/"{installation-id,saveGame.idl}

set_up() { env -u XDG_CONFIG_HOME -u XDG_DATA_HOME HOME="$home" "$copy/tools/setup" "$@"; }

if set_up --check; then exit 1; fi
test -e "$home/.config/farm/settings.conf"

for _ in first again; do
    set_up
    grep -qx "EncryptionKey = old" "$home/.config/tillwick/settings.conf"
    test -e "$home/.local/share/tillwick/saveGame.idl"
    test ! -e "$copy/build/release/CMakeCache.txt"
done
set_up --check
