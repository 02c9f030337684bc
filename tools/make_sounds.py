#!/usr/bin/env python3
"""Makes the game's sounds: short soft effects and one calm loop of music.

    tools/make_sounds.py FOLDER

writes one .wav file a sound into FOLDER. The same files come out every time.
"""
import array
import math
import os
import random
import sys
import wave

RATE = 44100
MUSIC_RATE = 22050


# --- Voices: each gives a list of samples between -1 and 1 ---

def pluck(pitch, seconds, ring=5.0, bright=0.25, rate=RATE):
    """A wooden key struck softly: a pure tone and an overtone that dies sooner."""
    step = 2 * math.pi * pitch / rate
    samples = []
    for i in range(int(seconds * rate)):
        t = i / rate
        tone = math.sin(step * i) + bright * math.exp(-t * ring * 3) * math.sin(step * 3.01 * i)
        samples.append(tone * math.exp(-t * ring) * min(1, t / 0.004))
    return smooth_end(samples, rate)


def glide(start, end, seconds, fade=4.0):
    """A tone that slides from one pitch to another."""
    phase, samples = 0.0, []
    count = int(seconds * RATE)
    for i in range(count):
        phase += 2 * math.pi * start * (end / start) ** (i / count) / RATE
        samples.append(math.sin(phase) * math.exp(-fade * i / count) * min(1, i / 200))
    return smooth_end(samples)


def air(seconds, low, high, seed=1):
    """Wind that swells and dies; its tone opens from low to high (in Hz) and closes again."""
    source, first, second, samples = random.Random(seed), 0.0, 0.0, []
    count = int(seconds * RATE)
    for i in range(count):
        swell = math.sin(math.pi * i / count)
        share = 1 - math.exp(-2 * math.pi * (low + (high - low) * swell) / RATE)
        first += share * (source.uniform(-1, 1) - first)
        second += share * (first - second)
        samples.append(second * swell * swell)
    return samples


def engine(seconds, start, end):
    """The putting of a small old engine, from so many beats a second to so many."""
    beats, time = [], 0.0
    while time < seconds - 0.02:
        beats.append((time, 1, glide(95, 48, 0.09, 4)))
        time += 1 / (start + (end - start) * time / seconds)
    return mix(*beats)


def horn(seconds):
    """A friendly honk in two notes."""
    return mix((0, 1, glide(key("A4"), key("A4"), seconds, 1)), (0, 0.8, glide(key("C#5"), key("C#5"), seconds, 1)))


def pad(pitches, seconds, rate):
    """A soft chord that comes and goes slowly."""
    count = int(seconds * rate)
    steps = [2 * math.pi * pitch / rate for pitch in pitches]
    return [sum(math.sin(step * i) for step in steps) * math.sin(math.pi * i / count) ** 1.2
            for i in range(count)]


def smooth_end(samples, rate=RATE):
    """Fades the last 12 ms, so that nothing clicks."""
    fade = min(len(samples), int(0.012 * rate))
    for i in range(fade):
        samples[-1 - i] *= i / fade
    return samples


# --- Putting sounds together ---

def mix(*parts):
    """Lays parts over one another; each is (start in seconds, loudness, samples)."""
    result = [0.0] * max(int(start * RATE) + len(samples) for start, _, samples in parts)
    for start, loudness, samples in parts:
        for i, sample in enumerate(samples, int(start * RATE)):
            result[i] += loudness * sample
    return result


def key(name):
    """The pitch of a note such as "C4" or "F#5"."""
    half_tones = {"C": -9, "D": -7, "E": -5, "F": -4, "G": -2, "A": 0, "B": 2}[name[0]]
    return 440 * 2 ** ((half_tones + name.count("#")) / 12 + int(name[-1]) - 4)


def run(notes, gap, seconds=0.5, ring=8.0, bright=0.25):
    """Notes one after another, a gap apart."""
    return mix(*((i * gap, 1, pluck(key(note), seconds, ring, bright)) for i, note in enumerate(notes.split())))


def coin(note, upper):
    """Two quick high notes, like coins touching."""
    return mix((0, 0.6, pluck(key(note), 0.25, 18, 0.5)), (0.045, 1, pluck(key(upper), 0.4, 11, 0.4)))


def write(folder, name, channels, rate, peak):
    """Brings the loudest sample to the given peak and writes the file."""
    loudest = max(max(map(abs, samples)) for samples in channels)
    scale = 32767 * peak / loudest
    data = array.array("h", (round(sample * scale) for frame in zip(*channels) for sample in frame))
    if sys.byteorder == "big":
        data.byteswap()
    with wave.open(os.path.join(folder, name + ".wav"), "wb") as file:
        file.setnchannels(len(channels))
        file.setsampwidth(2)
        file.setframerate(rate)
        file.writeframes(data.tobytes())


def effects():
    """Every effect: name, loudest sample, samples."""
    thud = glide(170, 60, 0.28, 5)
    return [
        ("button", 0.36, mix((0, 1, glide(330, 470, 0.08, 3)), (0.03, 0.5, pluck(key("G5"), 0.2, 20)))),
        ("coin-1", 0.34, coin("E6", "B6")),
        ("coin-2", 0.34, coin("F#6", "B6")),
        ("coin-3", 0.34, coin("G6", "D7")),
        ("coin-4", 0.34, coin("D6", "A6")),
        ("coins-arrive", 0.38, run("B5 D6 G6", 0.05, 0.45, 10, 0.35)),
        ("plant", 0.40, mix((0, 1, glide(240, 110, 0.12, 4)), (0.02, 1.2, air(0.12, 500, 1800, 5)))),
        ("ready", 0.34, mix((0, 0.8, glide(300, 520, 0.09, 3)), (0.1, 1, glide(380, 680, 0.11, 3)))),
        ("buy", 0.38, mix((0, 0.7, glide(260, 390, 0.08, 3)), (0.03, 1, pluck(key("D5"), 0.35, 12)))),
        ("unlock", 0.55, mix((0, 1.1, thud), (0.02, 1.5, air(0.35, 200, 1400, 2)),
                             (0.16, 0.55, run("G4 B4 D5 G5 B5", 0.075, 0.9, 5)))),
        ("popup-open", 0.34, mix((0, 0.7, glide(260, 560, 0.16, 2.5)), (0.09, 0.6, pluck(key("D5"), 0.4, 11)))),
        ("popup-close", 0.30, glide(480, 240, 0.14, 3)),
        ("banner", 0.42, run("D5 G5 B5 D6", 0.09, 0.9, 5)),
        ("error", 0.36, mix((0, 1, pluck(key("E4"), 0.25, 12, 0.15)), (0.13, 1, pluck(key("C4"), 0.4, 9, 0.15)))),
        ("harvest", 0.42, mix((0, 2.5, air(0.38, 300, 3200, 3)), (0.12, 0.16, glide(300, 900, 0.25, 2)))),
        ("bed-done", 0.36, run("G5 B5 D6", 0.06, 0.5, 9, 0.3)),
        ("seed", 0.26, pluck(key("G5"), 0.12, 30, 0.3)),
        ("harvest-done", 0.5, mix((0, 1, run("G4 B4 D5 G5", 0.1, 0.9, 5)), (0.42, 0.8, run("D5 G5 B5 D6", 0.03, 1.4, 3)))),
        ("tractor", 0.4, mix((0, 1, engine(1.7, 11, 24)), (0.25, 0.35, horn(0.14)), (0.5, 0.35, horn(0.26)))),
        ("horn", 0.36, mix((0, 1, horn(0.13)), (0.2, 1, horn(0.32)))),
        ("tractor-waits", 0.22, engine(2, 8, 8)),
        # A loop that goes on over the music: these notes fit every chord of it.
        ("sunshine", 0.24, run("G5 B5 D6 B5 E6 D6 B5 A5 G5 A5 B5 D6", 0.1667, 0.1667 * 5, 9)),
        ("transition", 0.36, air(1.1, 150, 1500, 4)),
        ("shoebox-wobble", 0.40, mix(*((i * 0.08, 0.6 + 0.1 * i, glide(190 + 25 * i, 90, 0.09, 4)) for i in range(5)),
                                     *((i * 0.08, 0.8, air(0.07, 400, 1500, 6 + i)) for i in range(5)))),
        ("shoebox-rare", 0.36, mix((0, 0.25, glide(200, 800, 0.95, 1)),
                                   *((i * 0.085, 0.2 + 0.08 * i, pluck(key(note), 0.6, 7, 0.4))
                                     for i, note in enumerate("D5 F#5 A5 B5 D6 F#6 A6 B6 D7 F#7".split())))),
        ("shoebox-burst", 0.52, mix((0, 1.1, thud), (0, 2.4, air(0.4, 500, 4000, 12)), (0.02, 0.5, glide(300, 1200, 0.2, 2)))),
        ("piece-locked", 0.40, run("G5 C6", 0.1, 0.7, 6)),
        ("piece-bronze", 0.42, run("C5 G5 C6", 0.09, 0.8, 5.5)),
        ("piece-silver", 0.42, run("D5 A5 D6 F#6", 0.085, 0.9, 5, 0.35)),
        ("piece-gold", 0.44, run("E5 G#5 B5 E6 G#6", 0.08, 1, 4.5, 0.4)),
        ("piece-platinum", 0.46, run("G5 B5 D6 G6 B6 D7", 0.075, 1.2, 4, 0.45)),
    ]


# --- Music: 24 bars of 4 beats, 2.5 seconds a bar ---

BAR = 2.5
CHORDS = """
    G3 B3 D4 | E3 G3 B3 | C3 G3 E4 | D3 A3 F#4 | G3 B3 D4 | B2 F#3 D4 | C3 G3 E4 | D3 A3 D4 |
    C3 G3 E4 | B2 G3 D4 | A2 E3 C4 | D3 A3 F#4 | E3 G3 B3 | C3 G3 E4 | A2 E3 C4 | D3 A3 D4 |
    G3 B3 D4 | E3 G3 B3 | C3 G3 E4 | D3 A3 F#4 | E3 G3 B3 | C3 G3 E4 | D3 A3 F#4 | G3 B3 D4"""
# Eight steps a bar; a dot is a rest. Long rests keep the tune from wearing out.
TUNE = """
    D5 . B4 . G4 . A4 . | B4 . . . . . . . | E5 . D5 . B4 . G4 . | A4 . . . . . . . |
    D5 . B4 . G4 . A4 B4 | D5 . . . B4 . . . | G4 . A4 . B4 . G4 . | A4 . . . . . . . |
    E5 . . G5 . . E5 . | D5 . . . B4 . . . | C5 . . E5 . . C5 . | A4 . . . . . . . |
    B4 . . E5 . . B4 . | G4 . . . E4 . . . | A4 . C5 . E5 . C5 . | D5 . . . . . . . |
    D5 . B4 . G4 . A4 . | B4 . . . . . . . | E5 . D5 . B4 . G4 . | A4 . . . . . . . |
    G4 . B4 . E5 . . . | D5 . B4 . G4 . . . | A4 . . B4 . . A4 . | G4 . . . . . . ."""


def music():
    """The loop, left and right. What rings past the end goes on at the beginning, so no seam is heard."""
    chords = [bar.split() for bar in CHORDS.split("|")]
    tune = [bar.split() for bar in TUNE.split("|")]
    length = int(len(chords) * BAR * MUSIC_RATE)
    track = [0.0] * length
    made = {}

    def play(seconds, loudness, voice, *arguments):
        if (voice, arguments) not in made:
            made[voice, arguments] = voice(*arguments, rate=MUSIC_RATE)
        start = int(seconds * MUSIC_RATE)
        for i, sample in enumerate(made[voice, arguments], start):
            track[i % length] += loudness * sample

    for number, (chord, melody) in enumerate(zip(chords, tune)):
        start = number * BAR
        pitches = [key(note) for note in chord]
        play(start - 0.3, 0.055, pad, tuple(pitches), BAR + 0.9)
        play(start, 0.28, pluck, pitches[0], 2.0, 2.0, 0.12)
        for step, note in ((2, 1), (3, 2), (5, 1), (6, 2)):
            play(start + step * BAR / 8, 0.10, pluck, pitches[note], 1.2, 4.0, 0.15)
        for step, note in enumerate(melody):
            if note != ".":
                play(start + step * BAR / 8, 0.30 if step == 0 else 0.24, pluck, key(note), 1.8, 3.2, 0.2)
    return [echo(track, 0.31), echo(track, 0.37)]


def echo(track, seconds):
    """A little room: each moment hears two earlier ones. It wraps around like the loop itself."""
    near, far = int(seconds * MUSIC_RATE), int(seconds * 1.7 * MUSIC_RATE)
    return [sample + 0.22 * track[i - near] + 0.12 * track[i - far] for i, sample in enumerate(track)]


def main():
    if len(sys.argv) != 2:
        sys.exit("usage: make_sounds.py FOLDER")
    folder = sys.argv[1]
    os.makedirs(folder, exist_ok=True)
    for name, peak, samples in effects():
        write(folder, name, [samples], RATE, peak)
    write(folder, "music", music(), MUSIC_RATE, 0.5)


if __name__ == "__main__":
    main()
