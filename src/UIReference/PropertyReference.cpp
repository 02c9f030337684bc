/*
 * Connects a view to a member of a model, by way of an optional converter. Read parses the
 * reference while a scene file loads and checks the types along the way, for which the model's
 * class is enough. The first call of value looks up the actual objects and builds two functions,
 * which later calls reuse. CopyTo passes on only the names and targets.
 */
#include "UIReference/PropertyReference.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/FieldTypes.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "UIReference/CommonConverters.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel {

using Kiln::InvalidOperationError;
using Kiln::MemberInfo;
using Kiln::Value;

namespace {

// Gives "Sign (RxUiAnd)" for a component on the object Sign, only the class name for other
// targets, and an empty text if there is no type.
std::string TextOf(const Kiln::NamedObject& named) {
    const auto* type = named.Type();
    const auto* component = named.FindComponent();
    return component ? component->Object().Name() + " (" + type->name + ")" : type ? type->name : "";
}

// Looks through a context component to the model behind it. The object in the result can be null,
// so callers check it before they use the class.
ModelObject ModelOf(const Kiln::NamedObject& named) {
    auto* component = named.FindComponent();
    if (!component) return {named.Type(), named.Find()};
    auto* context = dynamic_cast<UIReferenceModelBase*>(component);
    return context ? context->Model() : ModelObject::Of(*component);
}

// The counterpart of ModelOf for reading files: it needs only the class, because a context may not
// have its model yet.
const Kiln::ClassInfo& ModelInfoOf(const Kiln::NamedMember& named) {
    const auto* context = dynamic_cast<const UIReferenceModelBase*>(named.owner.FindComponent());
    return context ? context->ModelInfo() : named.type;
}

// Returns a handle that keeps the component in memory.
std::shared_ptr<void> Keep(const Kiln::NamedObject& named) {
    auto* component = named.FindComponent();
    return component ? component->shared_from_this() : nullptr;
}

// Being a Method isn't enough: without a convert function, the member counts as not found.
const MemberInfo* FindConverter(const Kiln::ClassInfo& info, const std::string& name) {
    const auto* member = info.FindMember(name, EntryType::Method);
    return member && member->convert ? member : nullptr;
}

} // namespace

Value PropertyReference::value() {
    // _converter is set last. If either lookup throws, it stays empty and the next call tries both
    // again.
    if (!_converter) {
        _accessor = createAccessor();
        _converter = createConverter();
    }
    return _converter(_accessor());
}

Value PropertyReference::value(const Kiln::SceneObject& referrer) {
    const std::string place = ", called from: " + Debuggable::path(referrer);
    // Checked before value(), whose own error wouldn't name the view.
    if (!isValid()) throw InvalidOperationError(errorMessage() + place);
    const Value read = value();
    if (read.IsNothing())
        Debug::LogRed("Warning, returning null ref: " + Kiln::EnumText(mEntryType) + ": " + mMethodName +
                      ", for " + TextOf(mTarget) + place);
    return read;
}

std::string PropertyReference::errorMessage() const {
    return "Invalid " + Kiln::EnumText(mEntryType) + ": " + mMethodName + ", for " + TextOf(mTarget);
}

// The functions returned here keep the components in memory, because their streams may still use them.

std::function<Value()> PropertyReference::createAccessor() const {
    if (!isValid()) throw InvalidOperationError(errorMessage());
    const ModelObject model = ModelOf(mTarget);
    // Without an object, the class may be null too, so it must not be searched.
    const auto* member = model.object ? model.info->FindMember(mMethodName, mEntryType) : nullptr;
    if (!member || !member->get)
        throw InvalidOperationError("Invalid field/property/method: " + mMethodName + ", for " +
                                    TextOf(mTarget));
    // The object is fixed here: later reads use the same one, even if a context would by then
    // return another model.
    return [member, object = model.object, component = Keep(mTarget)] { return member->get(object); };
}

std::function<Value(const Value&)> PropertyReference::createConverter() const {
    // Static, because the returned function keeps a plain pointer to it.
    static CommonConverters common;
    const auto same = [](const Value& value) { return value; };
    if (mConverterMethod.empty()) return same;
    const ModelObject model = mConverter.Type() ? ModelOf(mConverter) : ModelObject::Of(common);
    if (!model.object) return same;
    const auto* member = FindConverter(*model.info, mConverterMethod);
    if (!member)
        throw InvalidOperationError("Invalid method: " + mConverterMethod + ", for " + TextOf(mConverter));
    return [member, object = model.object, component = Keep(mConverter)](const Value& value) {
        return member->convert(object, value);
    };
}

void PropertyReference::Read(const Kiln::Node& node, Kiln::TemplateReader& reader,
                             const std::type_info& wanted) {
    const std::string& text = node.Text();
    // "PlayerData.Gems > ConvertMoneyToString" is split at 15: the member is the text before it,
    // and the converter starts at 18, after the three characters of the arrow. Without an arrow,
    // the whole text is the member.
    const auto arrow = text.find(" > ");
    const auto named = reader.FindMember(node.WithText(text.substr(0, arrow)));
    const auto& model = ModelInfoOf(named);
    const auto* member = model.FindMember(named.name);
    if (!member || !member->get)
        node.Fail(model.name + " has no member \"" + named.name +
                  "\". There are: " + model.Names(&Kiln::ClassInfo::members) + ".");
    mTarget = named.owner;
    mMethodName = named.name;
    // Kept because createAccessor looks the member up by name and kind.
    mEntryType = member->kind;
    // Follows the type along the chain: first the member's, then that of the converter's results.
    // Only the last one must be what the view shows.
    const auto* given = member->type;
    if (arrow != std::string::npos)
        given = &ReadConverter(node.WithText(text.substr(arrow + 3)), reader, *given);
    if (*given != wanted)
        node.Fail("\"" + text + "\" has another type than what is shown here: it needs a converter.");
}

const std::type_info& PropertyReference::ReadConverter(const Kiln::Node& node, Kiln::TemplateReader& reader,
                                                       const std::type_info& given) {
    const auto* info = &Kiln::ClassOf<CommonConverters>();
    mConverterMethod = node.Text();
    // A dot means a converter of a named component or model, as in "RxUiConvertDelay.DelayedBool".
    // Otherwise mConverter stays empty, which createConverter takes as CommonConverters.
    if (mConverterMethod.find('.') != std::string::npos) {
        const auto named = reader.FindMember(node);
        info = &ModelInfoOf(named);
        mConverter = named.owner;
        mConverterMethod = named.name;
    }
    const auto* member = FindConverter(*info, mConverterMethod);
    if (!member) node.Fail("There is no converter \"" + node.Text() + "\".");
    // A converter that takes a Value, such as ConvertToString, accepts any type; others need an
    // exact match.
    if (*member->argument != given && *member->argument != typeid(Value))
        node.Fail("\"" + node.Text() + "\" doesn't convert what \"" + mMethodName + "\" gives.");
    return *member->type;
}

// Leaves out _accessor and _converter, which are bound to the original's objects. A new copy looks
// up its own on its first read.
void PropertyReference::CopyTo(PropertyReference& copy, const Kiln::CopyMap& copies) const {
    mConverter.CopyTo(copy.mConverter, copies);
    mTarget.CopyTo(copy.mTarget, copies);
    copy.mConverterMethod = mConverterMethod;
    copy.mMethodName = mMethodName;
    copy.mEntryType = mEntryType;
}

} // namespace Quorvel
