#!/usr/bin/python3
"""fill_texts.py TEXTS.tsv FILLED.tsv: fills in the English text where a language lacks one, and prints how many it
lacks. Leaves out the descriptions for translators."""
import pathlib
import sys

source, filled = map(pathlib.Path, sys.argv[1:])
rows = [line.split("\t") for line in source.read_text().splitlines()]
languages = [title for title in rows[0][1:] if title != "Description"]
width = 1 + len(languages)
missing = {language: [] for language in languages}
for row in rows[1:]:
    row += [""] * (width - len(row))
    for column, language in enumerate(languages, 1):
        if row[0] and not row[column]:
            row[column] = row[1]
            missing[language].append(row[0])
for language, keys in missing.items():
    if keys:
        print(f"{source.name}: {language} lacks {len(keys)} texts, such as {', '.join(keys[:5])}")
filled.write_text("".join("\t".join(row[:width]) + "\n" for row in rows))
