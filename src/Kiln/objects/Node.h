#pragma once

#include "Kiln/base/Error.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Kiln {

// A scene or template file has an error. The message begins with file and line.
struct TemplateError : Error {
    using Error::Error;
};

// One value in a scene or template file: a text, a list or named members. It knows its file and line.
class Node {
public:
    enum class Kind { Nothing, Text, List, Members };

    // Reads a YAML text; the file's name is for messages.
    static Node Parse(const std::string& text, std::string file);

    Kind GetKind() const { return _kind; }
    bool IsText() const { return _kind == Kind::Text; }
    bool IsList() const { return _kind == Kind::List; }

    // These raise a TemplateError for a node of another kind. An empty node has no items and no members.
    const std::string& Text() const;
    const std::vector<Node>& Items() const;
    const std::vector<std::pair<std::string, Node>>& Members() const;
    // The member, or null.
    const Node* Find(std::string_view name) const;

    // Raises a TemplateError with the node's file and line.
    [[noreturn]] void Fail(const std::string& message) const;

    // A text node with the same file and line, for a part of the text.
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
