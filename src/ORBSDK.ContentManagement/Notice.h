#pragma once

#include "Kiln/base/Log.h"
#include "Kiln/streams/Property.h"

namespace Quorvel {

// Something that happens to content. An error of one listener is logged; the others hear of it all the same,
// and the work that told them goes on.
template <class T = bool> class Notice {
public:
    void Tell(const T& value = {}) const { _subject.Publish(value); }

    Kiln::Stream<T> Told() const {
        return Kiln::Stream<T>::Create([subject = _subject](const Kiln::Observer<T>& out) {
            return subject.Subscribe([out](const T& value) {
                Kiln::RunSafely("a listener of content", [&] { out.Next(value); });
            });
        });
    }

private:
    Kiln::Subject<T> _subject;
};

} // namespace Quorvel
