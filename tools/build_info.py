#!/usr/bin/env python3
"""Tells which build of the game this is, as far as the project's history is there.

    tools/build_info.py FILE ENVIRONMENT

writes FILE for the game, whose settings show the number. ENVIRONMENT is that of the game's BuildEnvironment.
"""
import json
import subprocess
import sys


def git(question):
    """What git answers, or nothing where it is missing or knows nothing of this folder."""
    return subprocess.run("git " + question, shell=True, capture_output=True, text=True).stdout.strip()


file, environment = sys.argv[1:]
with open(file, "w") as info:
    print(json.dumps({
        "buildNumber": int(git("rev-list --count HEAD") or 0),
        "buildHash": git("rev-parse --verify HEAD"),
        "branchName": git("branch --show-current"),
        "environment": int(environment),
    }, indent=4), file=info)
