#!/usr/bin/python3
"""pack_fonts.py FONTS.txt TEXTS.tsv PACKAGES FOLDER: makes a small copy of each font that FONTS.txt names, with only
the characters in the texts. Baloo 2 is small enough as it is."""
import csv
import pathlib
import sys

from fontTools.fontBuilder import FontBuilder
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont

WHOLE = "baloo-2"
BOLD = 700


class Source:
    """A font from the packages, where it is split into many files."""

    def __init__(self, packages, family):
        folders = [packages / scope / family / "files" for scope in ("@fontsource", "@fontsource-variable")]
        folder = next(folder for folder in folders if folder.is_dir())
        files = []
        for pattern in (f"*-{BOLD}-normal.woff", "*-wght-normal.woff2", "*-400-normal.woff"):
            files = files or sorted(folder.glob(pattern))
        self.fonts = [TTFont(file, lazy=True) for file in files]
        self.places = {}
        for font in self.fonts:
            for sign, name in font.getBestCmap().items():
                self.places.setdefault(sign, (font, name))


def read_settings(file):
    """Returns the fonts of each language, and the characters of those fonts that get only some."""
    orders, parts = {}, {}
    for line in file.read_text().splitlines():
        name, _, value = (piece.strip() for piece in line.partition("="))
        if line.startswith("#") or not value:
            continue
        if ":" in value:
            parts[name] = value.split(":")
        else:
            orders[name] = value.split()
    return orders, parts


def signs_by_language(table):
    rows = list(csv.reader(table.open(newline=""), delimiter="\t", quoting=csv.QUOTE_NONE))
    for column, language in enumerate(rows[0]):
        if language not in ("Key", "Description"):
            yield language, {ord(sign) for row in rows[1:] if column < len(row) for sign in row[column]}


def write_font(family, source, signs, file):
    first = source.fonts[0]
    names, glyphs, widths = {}, {".notdef": TTGlyphPen(None).glyph()}, {".notdef": first["head"].unitsPerEm // 2}
    for sign in sorted(signs):
        font, name = source.places[sign]
        outlines = font.getGlyphSet(location={"wght": BOLD} if "fvar" in font else None)
        whole, pen = DecomposingRecordingPen(outlines), TTGlyphPen(None)
        outlines[name].draw(whole)
        whole.replay(pen)
        names[sign] = f"u{sign:X}"
        glyphs[names[sign]] = pen.glyph()
        widths[names[sign]] = round(outlines[name].width)
    font = FontBuilder(first["head"].unitsPerEm, isTTF=True)
    font.setupGlyphOrder(list(glyphs))
    font.setupCharacterMap(names)
    font.setupGlyf(glyphs)
    left = {name: getattr(font.font["glyf"][name], "xMin", 0) for name in glyphs}
    font.setupHorizontalMetrics({name: (width, left[name]) for name, width in widths.items()})
    font.setupHorizontalHeader(ascent=first["hhea"].ascent, descent=first["hhea"].descent)
    font.setupNameTable({"familyName": family, "styleName": "Bold"})
    font.setupOS2(fsType=0)  # may be installed and embedded freely, as its licence says
    font.setupPost()
    font.save(file)


def main(settings, table, packages, folder):
    orders, parts = read_settings(settings)
    families = dict.fromkeys(family for order in orders.values() for family in order)
    sources = {family: Source(packages, parts.get(family, [family])[0]) for family in families}
    needed = {family: set() for family in families}

    def has(family, sign):
        return sign in sources[family].places and (family not in parts or chr(sign) in parts[family][1])

    for language, signs in signs_by_language(table):
        own = orders.get(language, orders["*"])
        for sign in signs:
            font = next((family for family in [*own, *families] if has(family, sign)), None)
            if font:
                needed[font].add(sign)
    for family in families:
        if family != WHOLE:
            write_font(family, sources[family], needed[family], folder / f"{family}-{BOLD}.ttf")


main(*(pathlib.Path(word) for word in sys.argv[1:]))
