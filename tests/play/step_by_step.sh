#!/usr/bin/env bash
# step_by_step.sh DRIVER: plays with "./drive -", and waits for each answer before the next command. It begins
# with the example of the README.
set -euo pipefail
coproc "$1" -

# listen PATTERN: the next answer, with the line that ends it, must match the pattern.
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
while read -r command; do
    say "$command" '\[ok]'
done < <(sed -n '/^wait 1$/,/^expect/p' "$(dirname "$0")/../../README.md")
say "tree" "*Plot_Cows*60*\[ok]"
say "tap Plot_Nowhere" "Plot_Nowhere is not visible*\[failed]"
say "consents applovin" "*applovin*\[failed]" # its name is AppLovin
say "tap counters/Level" '\[ok]'
say "expect FarmerCareerScreen" '\[ok]'
say "kill" '\[ok]'
say "wait 5" '\[ok]'
say "absent FarmerCareerScreen" '\[ok]'
