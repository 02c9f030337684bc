"""For gdb: "source tools/gdb.py", or start it with -x. Then it finds the sources from every folder, backtraces leave out
the inside of streams ("bt -no-filters" shows all), and "subscriber" runs to the next function that gets a value."""
import os
import re

import gdb
from gdb.FrameDecorator import FrameDecorator

STREAMS = "src/Kiln/streams/"
PASSES_ON = STREAMS + r"|src/Kiln/base/(Function|Log)\.h|/c\+\+/"


def lies_in(files, frame):
    source = frame.find_sal().symtab
    return bool(source and re.search(files, source.filename))


class Frame(FrameDecorator):
    def function(self):
        return self.inferior_frame().name()  # without its parameters' types


class FrameFilter:
    name, priority, enabled = "streams", 100, True

    def filter(self, frames):
        for frame in map(Frame, frames):
            if frame.inferior_frame().level() == 0 or not lies_in(PASSES_ON, frame.inferior_frame()):
                yield frame


class Subscriber(gdb.Command):
    """Run to the next function that gets a value from a stream: a subscriber, or one given to an operator."""

    def invoke(self, *_):
        start = gdb.newest_frame()
        stops = []
        gdb.events.stop.connect(stops.append)
        outputs = {number: os.dup(number) for number in (1, 2)}
        with open(os.devnull, "w") as nowhere:  # each step would print where it stops, even with to_string
            gdb.flush()
            for number in outputs:
                os.dup2(nowhere.fileno(), number)
        try:
            gdb.execute("step")
            while gdb.selected_thread() and not self.has_arrived(start) and type(stops[-1]) is gdb.StopEvent:
                gdb.execute("step")
        finally:
            gdb.flush()
            for number, output in outputs.items():
                os.dup2(output, number)
                os.close(output)
            gdb.events.stop.disconnect(stops.append)
        if gdb.selected_thread():
            gdb.execute("frame")

    def has_arrived(self, start):
        frame = gdb.newest_frame()
        if frame == start or "operator()" not in (frame.name() or ""):
            return False
        return not lies_in(PASSES_ON, frame) and lies_in(STREAMS, frame.older())


gdb.frame_filters[FrameFilter.name] = FrameFilter()
Subscriber("subscriber", gdb.COMMAND_RUNNING)
gdb.execute("directory " + os.path.dirname(os.path.dirname(os.path.abspath(__file__))), to_string=True)
