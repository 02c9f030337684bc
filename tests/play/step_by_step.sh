#!/usr/bin/env bash
# step_by_step.sh DRIVER: plays with "./drive -", where each command is given only once the last one is answered.
set -euo pipefail
coproc "$1" -

# listen PATTERN: the next answer must match it, up to the line that ends it.
listen() {
    local line answer=
    while read -r -u "${COPROC[0]}" line; do
        answer+=$line$'\n'
        [[ $line == \[*\] ]] && break
    done
    [[ $answer == $1$'\n' ]] && return
    printf 'Expected %s, got:\n%s' "$1" "$answer"
    exit 1
}

say() {
    echo "$1" >&"${COPROC[1]}"
    listen "$2"
}

listen '\[ok]'
say "wait 1" '\[ok]'
say "tap agree" '\[ok]'
say "wait 5" '\[ok]'
say "tree" "*Plot_Carrots*Free*\[ok]"
say "tap Plot_Nowhere" "Plot_Nowhere is not visible*\[failed]"
say "tap Plot_Carrots" '\[ok]'
say "kill" '\[ok]'
say "wait 5" '\[ok]'
say "absent CardCarrots" '\[ok]'
