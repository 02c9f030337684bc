#pragma once

#include "Kiln/base/Error.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Kiln {

// A scene or template file says something that can't be. The message begins with file and line.
struct TemplateError : Error {
    using Error::Error;
};

// One piece of a scene or template file, as written: a text, a list or named members, with its place.
class Node {
public:
    enum class Kind { Nothing, Text, List, Members };

    // Reads a YAML text; the file's name is for messages.
    static Node Parse(const std::string& text, std::string file);

    Kind GetKind() const { return _kind; }
    bool IsText() const { return _kind == Kind::Text; }
    bool IsList() const { return _kind == Kind::List; }

    // Each raises a TemplateError when the node is of another kind.
    const std::string& Text() const;
    const std::vector<Node>& Items() const;
    const std::vector<std::pair<std::string, Node>>& Members() const;
    // The member, or null.
    const Node* Find(std::string_view name) const;

    // Raises a TemplateError that names this place.
    [[noreturn]] void Fail(const std::string& message) const;

    // A text node at the same place, for parts of a text.
    Node WithText(std::string text) const;

private:
    friend class NodeReader;

    Kind _kind = Kind::Nothing;
    std::string _text;
    std::vector<Node> _items;
    std::vector<std::pair<std::string, Node>> _members;
    std::shared_ptr<const std::string> _file;
    int _line = 0;
};

} // namespace Kiln
