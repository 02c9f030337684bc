#include "Kiln/base/Error.h"
#include "Kiln/json/ExactNumber.h"
#include "Kiln/json/JsonToken.h"

#include <boost/json/basic_parser_impl.hpp>

#include <ranges>
#include <unordered_set>

namespace Kiln {

namespace {

using Kind = JsonToken::Kind;

// Far more than any content has, and little enough for every stack.
constexpr std::size_t deepestLevel = 100;

// Of members with one name only the last one counts.
JsonToken WithoutRepeatedNames(JsonToken object) {
    std::unordered_set<std::string_view> names;
    std::vector<const JsonToken::Member*> kept;
    for (const auto& member : std::views::reverse(object.Members()))
        if (names.insert(member.name).second) kept.push_back(&member);
    if (kept.size() == object.Members().size()) return object;

    JsonToken result(Kind::Object);
    for (const auto* member : std::views::reverse(kept))
        result.Add(member->name, member->value);
    return result;
}

// Puts a token together from what the parser meets. The parser asks for these names.
class TokenBuilder {
public:
    using Text = boost::json::string_view;
    using ErrorCode = boost::json::error_code;

    static constexpr std::size_t max_object_size = std::size_t(-1);
    static constexpr std::size_t max_array_size = std::size_t(-1);
    static constexpr std::size_t max_key_size = std::size_t(-1);
    static constexpr std::size_t max_string_size = std::size_t(-1);

    JsonToken result;

    bool on_document_begin(ErrorCode&) { return true; }
    bool on_document_end(ErrorCode&) { return true; }
    bool on_object_begin(ErrorCode&) { return Open(Kind::Object); }
    bool on_object_end(std::size_t, ErrorCode&) { return Close(); }
    bool on_array_begin(ErrorCode&) { return Open(Kind::Array); }
    bool on_array_end(std::size_t, ErrorCode&) { return Close(); }

    // Texts with escapes, and some long ones, come in several parts.
    bool on_key_part(Text part, std::size_t, ErrorCode&) { return Append(part); }
    bool on_key(Text part, std::size_t, ErrorCode&) {
        Append(part);
        _open.back().name = std::exchange(_text, {});
        return true;
    }
    bool on_string_part(Text part, std::size_t, ErrorCode&) { return Append(part); }
    bool on_string(Text part, std::size_t, ErrorCode&) {
        Append(part);
        return Put(std::exchange(_text, {}));
    }

    bool on_number_part(Text part, ErrorCode&) { return Append(part); }
    bool on_int64(std::int64_t value, Text, ErrorCode&) {
        _text.clear();
        return Put(value);
    }
    bool on_uint64(std::uint64_t, Text part, ErrorCode& error) { return on_double(0, part, error); }
    // The parser's own value may be off by the last bit.
    bool on_double(double, Text part, ErrorCode&) {
        Append(part);
        return Put(ReadExact(std::exchange(_text, {})).value_or(0));
    }

    bool on_bool(bool value, ErrorCode&) { return Put(value); }
    bool on_null(ErrorCode&) { return Put({}); }
    bool on_comment_part(Text, ErrorCode&) { return true; }
    bool on_comment(Text, ErrorCode&) { return true; }

private:
    // An object or array whose end has not come yet, with the name of the member that is being read.
    struct Container {
        JsonToken token;
        std::string name;
    };

    bool Append(Text part) {
        _text.append(part.data(), part.size());
        return true;
    }

    bool Open(Kind kind) {
        _open.push_back({JsonToken(kind), {}});
        return true;
    }

    bool Close() {
        JsonToken token = std::move(_open.back().token);
        _open.pop_back();
        return Put(WithoutRepeatedNames(std::move(token)));
    }

    bool Put(JsonToken token) {
        if (_open.empty())
            result = std::move(token);
        else if (_open.back().token.Is(Kind::Array))
            _open.back().token.Add(std::move(token));
        else
            _open.back().token.Add(std::move(_open.back().name), std::move(token));
        return true;
    }

    std::vector<Container> _open;
    std::string _text;
};

} // namespace

JsonToken JsonToken::Parse(std::string_view text) {
    boost::json::parse_options options;
    options.max_depth = deepestLevel;
    boost::json::basic_parser<TokenBuilder> parser(options);
    boost::json::error_code error;
    const std::size_t position = parser.write_some(false, text.data(), text.size(), error);
    if (!error && position < text.size()) error = boost::json::error::extra_data;
    if (error)
        throw FormatError("Damaged JSON at character " + std::to_string(position) + ": " + error.message() +
                          ".");
    return std::move(parser.handler().result);
}

} // namespace Kiln
