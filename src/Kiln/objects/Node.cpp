/*
 * Turns YAML text into a tree of Nodes and gives access to them with a check of their kind.
 * NodeReader goes through the library's nodes recursively and stamps each Node with its file and
 * line, so that errors found long after parsing can still name the place.
 */
#include "Kiln/objects/Node.h"

#include <yaml-cpp/yaml.h>

namespace Kiln {

// Converts the nodes of the YAML library to our own, so that only this file needs the library.
class NodeReader {
public:
    // All nodes of a file share this one string.
    explicit NodeReader(std::string file) : _file(std::make_shared<const std::string>(std::move(file))) {}

    Node Read(const YAML::Node& yaml) const {
        Node node = At(yaml.Mark().line);
        switch (yaml.Type()) {
        case YAML::NodeType::Scalar:
            node._kind = Node::Kind::Text;
            node._text = yaml.Scalar();
            break;
        case YAML::NodeType::Sequence:
            node._kind = Node::Kind::List;
            for (const auto& item : yaml)
                node._items.push_back(Read(item));
            break;
        case YAML::NodeType::Map:
            node._kind = Node::Kind::Members;
            for (const auto& member : yaml) {
                // Without this check both members would be kept, and Find would return the first
                // one.
                if (node.Find(member.first.Scalar()))
                    At(member.first.Mark().line).Fail("\"" + member.first.Scalar() + "\" appears twice.");
                node._members.emplace_back(member.first.Scalar(), Read(member.second));
            }
            break;
        // A null value stays Kind::Nothing. A name with nothing after the colon thus reads as an
        // empty list or as no members, but Text refuses it.
        default:
            break;
        }
        return node;
    }

    Node At(int line) const {
        Node node;
        node._file = _file;
        // The library counts lines from 0, messages from 1.
        node._line = line + 1;
        return node;
    }

private:
    std::shared_ptr<const std::string> _file;
};

Node Node::Parse(const std::string& text, std::string file) {
    const NodeReader reader(std::move(file));
    try {
        return reader.Read(YAML::Load(text));
    } catch (const YAML::Exception& error) {
        // Only the library's own errors arrive here. A TemplateError from Read passes through with
        // its more exact line.
        reader.At(error.mark.line).Fail(error.msg);
    }
}

const std::string& Node::Text() const {
    if (_kind != Kind::Text) Fail("A text is expected here.");
    return _text;
}

const std::vector<Node>& Node::Items() const {
    if (_kind == Kind::Nothing) return _items;
    if (_kind != Kind::List) Fail("A list is expected here.");
    return _items;
}

const std::vector<std::pair<std::string, Node>>& Node::Members() const {
    if (_kind == Kind::Nothing) return _members;
    if (_kind != Kind::Members) Fail("Members (name: value) are expected here.");
    return _members;
}

// Doesn't raise an error for a node of another kind: it has no members, so the result is null.
const Node* Node::Find(std::string_view name) const {
    for (const auto& [memberName, member] : _members)
        if (memberName == name) return &member;
    return nullptr;
}

void Node::Fail(const std::string& message) const {
    // Nodes made in code have no file, and their messages begin with "(code):0:".
    throw TemplateError((_file ? *_file : "(code)") + ":" + std::to_string(_line) + ": " + message);
}

Node Node::WithText(std::string text) const {
    Node node = *this;
    node._kind = Kind::Text;
    node._text = std::move(text);
    return node;
}

} // namespace Kiln
