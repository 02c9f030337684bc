#!/usr/bin/env python3
"""Writes the number, commit and branch of this build, as far as git knows them.

    tools/build_info.py FILE ENVIRONMENT

The game reads FILE and shows the number in its settings menu. ENVIRONMENT is a value of BuildEnvironment.
"""
import json
import subprocess
import sys


def git(question):
    """Returns what git prints, or nothing if there is no git or no repository."""
    return subprocess.run("git " + question, shell=True, capture_output=True, text=True).stdout.strip()


file, environment = sys.argv[1:]
with open(file, "w") as info:
    print(json.dumps({
        "buildNumber": int(git("rev-list --count HEAD") or 0),
        "buildHash": git("rev-parse --verify HEAD"),
        "branchName": git("branch --show-current"),
        "environment": int(environment),
    }, indent=4), file=info)
