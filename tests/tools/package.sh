#!/usr/bin/env bash
# tools/package refuses a file of settings that lacks a release key, or has a setting that it doesn't know.
set -euo pipefail

folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
mkdir "$folder"/{tools,docs}
cp tools/package "$folder/tools" # without sources, so that nothing is built
cp docs/settings.md "$folder/docs"
key=abcdefghijklmnopqrstuvwxyz012345

# refuses WHY SETTING ...: expects the error WHY for a file with these settings.
refuses() {
    printf '%s\n' "${@:2}" >"$folder/release.conf"
    { "$folder/tools/package" "$folder/release.conf" 2>&1 || true; } | grep -q "$1"
}
refuses "no valid EncryptionKey" "SigningKey = $key"
refuses "no valid EncryptionKey" "EncryptionKey = short" "SigningKey = $key"
refuses "no valid SigningKey" "EncryptionKey = $key" "SigningKey ="
refuses "missing: BeaconHots HelpCenterHost.$" "# Ours" "" "EncryptionKey = $key" "SigningKey = $key" \
    " ContentHost=a.example" "BeaconHots = b.example" "HelpCenterHost: c.example"
