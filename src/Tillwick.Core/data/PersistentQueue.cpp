/*
 * Keeps a queue in a file that grows by appending until it is emptied. In order of age, the items
 * are in _head, then in the file from _readAt on, then in _tail, and _count covers all three. Peek
 * and Dequeue first call Load, which moves items from the file to _head. PersistOnDisk appends
 * _tail and a new state record, from which the constructor later learns where to go on. If a
 * record can't be read, ReplaceDamagedFile starts afresh with _head and _tail.
 */
#include "Tillwick.Core/data/PersistentQueue.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <utility>

namespace Quorvel {

namespace {

static_assert(std::endian::native == std::endian::little, "the file's numbers are little-endian");
constexpr std::uint32_t BytesPrefix = 0xDA2A0000; // followed by the item's length (4 bytes) and the item
constexpr std::uint32_t StatePrefix = 0x52A2E000; // followed by the offset (8 bytes) and the count (4 bytes)
constexpr std::int64_t ItemHeadSize = 8;
constexpr std::int64_t StateSize = 16;
constexpr std::size_t TailMaxSize = 20;

template <class T> void Append(std::string& bytes, T number) {
    bytes.append(reinterpret_cast<const char*>(&number), sizeof(number));
}

template <class T> T NumberAt(const std::string& bytes, std::size_t place) {
    T number;
    // Copied, because a number may lie at any place, such as the 8-byte offset at byte 4 of a
    // state record.
    std::memcpy(&number, bytes.data() + place, sizeof(number));
    return number;
}

} // namespace

PersistentQueue::PersistentQueue(std::string path, std::function<void(const char* what)> notice)
    : _path(std::move(path)), _notice(std::move(notice)) {
    // Creates a missing file and leaves an existing one as it is. ReadState needs it, since asking
    // for the size of a missing file raises an error.
    MakeFile();
    if (!ReadState()) ReplaceDamagedFile("It doesn't end with a valid state record.");
}

PersistentQueue::~PersistentQueue() {
    // An error that left the destructor would end the program.
    Kiln::RunSafely("writing " + _path, [this] { PersistOnDisk(); });
}

void PersistentQueue::MakeFile() const {
    if (!std::ofstream(_path, std::ios::app)) throw Kiln::IOError(_path + " can't be opened.");
}

// Reads the last state record. Returns whether it is valid.
bool PersistentQueue::ReadState() {
    const std::int64_t size = Size();
    if (size == 0) return true;
    if (size < StateSize) return false;
    const std::string state = Read(size - StateSize, StateSize);
    _offset = _readAt = NumberAt<std::int64_t>(state, 4);
    _count = NumberAt<std::int32_t>(state, 12);
    // The members are already set when this fails, and ReplaceDamagedFile resets them. An item
    // takes at least 8 bytes, which limits the count: a file of 29 bytes can't have more than 3.
    return NumberAt<std::uint32_t>(state, 0) == StatePrefix && _offset >= 0 && _offset < size &&
           _count >= 0 && _count <= size / ItemHeadSize;
}

void PersistentQueue::Enqueue(std::string bytes) {
    _tail.push_back(std::move(bytes));
    ++_count;
    _changed = true;
    // The 21st waiting item starts the write. If that fails, the item is still in _tail, so the
    // caller must not enqueue it again.
    if (_tail.size() > TailMaxSize) PersistOnDisk();
}

std::vector<std::string> PersistentQueue::Peek(int count) {
    Load(count);
    std::vector<std::string> items;
    for (const auto& item : _head)
        items.push_back(item.bytes);
    items.insert(items.end(), _tail.begin(), _tail.end());
    // If the file has items that aren't in _head yet, Load has put at least count items there. The
    // cut then removes everything from _tail, so no item is skipped. A negative count gives an
    // empty list.
    items.resize(std::min(items.size(), static_cast<std::size_t>(std::max(count, 0))));
    return items;
}

void PersistentQueue::Dequeue(int count) {
    Load(count);
    for (; count > 0 && _count > 0; --count, --_count) {
        // After Load, an empty _head means that the file has no more undelivered items, so the
        // next one is in _tail.
        if (_head.empty()) {
            _tail.pop_front();
            continue;
        }
        _offset = _head.front().offset;
        _head.pop_front();
    }
    // This comes before the write, so that the new state record has offset 0. The file then
    // consists of that record alone, 16 bytes.
    if (_count == 0) Empty();
    _changed = true;
    PersistOnDisk();
}

void PersistentQueue::Clear() {
    _head.clear();
    _tail.clear();
    _count = 0;
    _changed = false;
    Empty();
}

std::vector<std::string> PersistentQueue::TakeUnwritten() {
    std::vector<std::string> items(_tail.begin(), _tail.end());
    _count -= static_cast<int>(_tail.size());
    _tail.clear();
    // Keeps the destructor from writing to the file that the owner gives up.
    _changed = false;
    return items;
}

void PersistentQueue::Empty() {
    std::filesystem::resize_file(_path, 0);
    _offset = _readAt = 0;
}

void PersistentQueue::PersistOnDisk() {
    if (!_changed) return;
    std::string records;
    for (const auto& item : _tail) {
        Append(records, BytesPrefix);
        Append(records, static_cast<std::int32_t>(item.size()));
        records += item;
    }
    // The state record must come last, as ReadState looks for it in the final 16 bytes. Writing
    // "abc" to an empty file gives 11 bytes for the item and 16 for the state, with offset 0 and
    // count 1.
    Append(records, StatePrefix);
    Append(records, _offset);
    Append(records, static_cast<std::int32_t>(_count));

    const std::int64_t size = Size();
    std::ofstream file(_path, std::ios::app | std::ios::binary);
    file << records;
    // Closing writes what is still buffered, so only afterwards does the stream show whether
    // everything worked.
    file.close();
    if (!file) {
        std::filesystem::resize_file(_path, static_cast<std::uintmax_t>(size)); // removes a partial record
        throw Kiln::IOError(_path + " can't be written.");
    }
    _tail.clear();
    _changed = false;
    Notify("queue_persisted");
}

// Reads items from the file until _head has this many, or all.
void PersistentQueue::Load(int count) {
    // Undelivered items in the file, including those already in _head.
    const int written = _count - static_cast<int>(_tail.size());
    try {
        while (std::cmp_less(_head.size(), std::min(count, written)))
            _head.push_back(ReadItem());
    } catch (const Kiln::FormatError& error) {
        ReplaceDamagedFile(error.what());
    }
}

PersistentQueue::BytesOffset PersistentQueue::ReadItem() {
    for (;;) {
        const std::string head = Read(_readAt, ItemHeadSize);
        const auto prefix = NumberAt<std::uint32_t>(head, 0);
        // Each write left a state record behind its items, so these lie between the items and are
        // skipped.
        if (prefix == StatePrefix) {
            _readAt += StateSize;
            continue;
        }
        if (prefix != BytesPrefix)
            throw Kiln::FormatError("There is no record at byte " + std::to_string(_readAt) + ".");
        const auto length = NumberAt<std::int32_t>(head, 4);
        // An item of 5 bytes whose record begins at byte 0 ends at 13, where the next record
        // begins.
        BytesOffset item{Read(_readAt + ItemHeadSize, length), _readAt + ItemHeadSize + length};
        _readAt = item.offset;
        return item;
    }
}

std::string PersistentQueue::Read(std::int64_t place, std::int64_t length) const {
    // A place beyond the end makes the difference negative, so it is caught here too.
    if (length < 0 || length > Size() - place)
        throw Kiln::FormatError("It ends within the record at byte " + std::to_string(place) + ".");
    std::string bytes(static_cast<std::size_t>(length), '\0');
    std::ifstream file(_path, std::ios::binary);
    if (!file.seekg(place).read(bytes.data(), length))
        throw Kiln::FormatError("Byte " + std::to_string(place) + " can't be read.");
    return bytes;
}

// Sets the damaged file aside and continues in a new one, with the items in memory.
void PersistentQueue::ReplaceDamagedFile(const std::string& fault) {
    Kiln::SetAsideDamaged(_path, fault);
    // MakeFile opens for appending, so it would go on with the damaged file if that were still
    // there.
    if (std::filesystem::exists(_path)) throw Kiln::IOError(_path + " is damaged and can't be renamed.");
    // Going from back to front keeps the order: a, b in _head and c in _tail become a, b, c.
    for (; !_head.empty(); _head.pop_back())
        _tail.push_front(std::move(_head.back().bytes));
    _count = static_cast<int>(_tail.size());
    _offset = _readAt = 0;
    // The new file has none of these items yet, so the next PersistOnDisk must write them.
    _changed = !_tail.empty();
    MakeFile();
    Notify("queue_reset");
}

std::int64_t PersistentQueue::Size() const {
    return static_cast<std::int64_t>(std::filesystem::file_size(_path));
}

void PersistentQueue::Notify(const char* what) const {
    if (_notice) _notice(what);
}

} // namespace Quorvel
