#!/usr/bin/env bash
# tools/package makes nothing without both keys of the release.
set -euo pipefail

folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
mkdir "$folder/tools"
cp tools/package "$folder/tools" # where there is nothing to build
key=abcdefghijklmnopqrstuvwxyz012345

# lacks KEY SETTING ...: what is missing in a file with these settings.
lacks() {
    printf '%s\n' "${@:2}" >"$folder/release.conf"
    { "$folder/tools/package" "$folder/release.conf" 2>&1 || true; } | grep -q "no valid $1"
}
lacks EncryptionKey "SigningKey = $key"
lacks EncryptionKey "EncryptionKey = short" "SigningKey = $key"
lacks SigningKey "EncryptionKey = $key" "SigningKey ="
