#!/usr/bin/env bash
# tools/setup moves keys and saves from folders with the game's old name, and resets builds that ninja can't repair.
# With --check, it changes nothing.
set -euo pipefail

home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
copy=$home/project
mkdir -p "$copy"/{tools,build/release} "$home"/{.config,.local/share}/farm "$home/bin"
cp tools/setup "$copy/tools"
cp CMakePresets.json "$copy"
ln -s "$PWD"/{node_modules,package-lock.json} "$copy"
echo "EncryptionKey = old" >"$home/.config/farm/settings.conf"
touch "$home/.local/share/farm/"{installation-id,saveGame.idl}

settings=()
set_up() { env -u XDG_CONFIG_HOME -u XDG_DATA_HOME HOME="$home" "${settings[@]}" "$copy/tools/setup" "$@"; }

if set_up --check; then exit 1; fi
test -e "$home/.config/farm/settings.conf"

for _ in first again; do
    set_up
    grep -qx "EncryptionKey = old" "$home/.config/tillwick/settings.conf"
    test -e "$home/.local/share/tillwick/saveGame.idl"
done
set_up --check

# Expects that the next call resets the builds, and the one after it doesn't.
expect_reset() {
    touch "$copy/build/release/build.ninja"
    set_up
    test ! -e "$copy/build/release/build.ninja"
    touch "$copy/build/release/build.ninja"
    set_up
    test -e "$copy/build/release/build.ninja"
}
mv "$copy" "$home/moved"
copy=$home/moved
expect_reset
echo "{}" >"$copy/CMakePresets.json"
expect_reset
settings=(XDG_CONFIG_HOME="$home/other")
expect_reset
# Another version of a library. All other packages seem to be missing, and installing them does nothing.
for command in apt-get sudo; do ln -s /bin/true "$home/bin/$command"; done
printf '%s\n' '#!/bin/sh' 'echo installed libzip-dev 99' >"$home/bin/dpkg-query"
chmod +x "$home/bin/dpkg-query"
PATH=$home/bin:$PATH expect_reset
