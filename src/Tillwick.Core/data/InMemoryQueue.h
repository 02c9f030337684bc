#pragma once

#include "Tillwick.Core/data/IQueue.h"

#include <algorithm>
#include <deque>

namespace Quorvel {

// A queue that is lost when the game ends, for when there is no file to write to.
class InMemoryQueue : public IQueue {
public:
    int Count() const override { return static_cast<int>(_items.size()); }
    void Enqueue(std::string bytes) override { _items.push_back(std::move(bytes)); }
    std::vector<std::string> Peek(int count) override {
        return {_items.begin(), _items.begin() + Limit(count)};
    }
    void Dequeue(int count) override { _items.erase(_items.begin(), _items.begin() + Limit(count)); }
    void PersistOnDisk() override {}
    void Clear() override { _items.clear(); }

private:
    int Limit(int count) const { return std::min(count, Count()); }

    std::deque<std::string> _items;
};

} // namespace Quorvel
