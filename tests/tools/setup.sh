#!/usr/bin/env bash
# tools/setup moves keys and saves from folders with the game's old name, and resets builds that were
# configured in another folder, or before packages were installed. With --check, it changes nothing.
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

# Without the list of packages, all seem to be missing.
mkdir "$home/bin"
for command in dpkg-query apt-get sudo; do ln -s /bin/true "$home/bin/$command"; done
echo "CMAKE_HOME_DIRECTORY:INTERNAL=$copy" >"$copy/build/release/CMakeCache.txt"
PATH=$home/bin:$PATH set_up
test ! -e "$copy/build/release/CMakeCache.txt"
