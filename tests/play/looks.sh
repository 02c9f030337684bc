#!/usr/bin/env bash
# looks.sh DRIVER BACKEND SAVE: a look of the chain offer is downloaded from a separate server program, stays
# without a network, and is replaced by the default one if its download is cut.
set -euo pipefail
driver=$1 backend=$2 save=$3
folder=$(mktemp -d)
mkfifo "$folder/orders"
"$backend" "$folder/server" 0 <>"$folder/orders" >"$folder/answer" &
trap 'kill $!; wait; rm -r "$folder"' EXIT
until grep -q ./play "$folder/answer"; do sleep 0.1; done
export $(grep -oE '(ContentHost|SSL_CERT_FILE)=\S+' "$folder/answer")

# play PHONE DAY COMMAND ...: plays on a day in March. On the 9th the calendar has a chain with the look of a
# festive parcel.
play() {
    printf '%s\n' "${@:3}" >"$folder/script"
    "$driver" "$folder/script" --data "$folder/$1" --save "$save" --date "2030-03-$2T12:00:00Z"
}
untilChain=("wait 8" "expect NewEventAvailablePopup(Clone)" back "wait 22" "expect ChainOfferPopup(Clone)/counter 300")

play first 09 "${untilChain[@]}" "expect behind/flags"
SSL_CERT_FILE=/dev/null play first 09 "${untilChain[@]}" "expect behind/flags" # no server is trusted

play second 01 "wait 8"
grep -q FestiveParcel "$folder"/second/content/catalog_*.json
echo cut >"$folder/orders"
play second 09 "${untilChain[@]}" "absent behind/flags"
