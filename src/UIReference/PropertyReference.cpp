#include "UIReference/PropertyReference.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/FieldTypes.h"
#include "Tillwick.Core/Debug.h"

namespace Quorvel {

using Kiln::InvalidOperationError;
using Kiln::MemberInfo;
using Kiln::Value;

namespace {

std::string TextOf(const Kiln::Ref<UIReferenceModelBase>& model) {
    return model ? model->Object().Name() + " (" + model->Info().name + ")" : "";
}

const MemberInfo* FindConverter(const Kiln::ClassInfo& info, const std::string& name) {
    const auto* member = info.FindMember(name, EntryType::Method);
    return member && member->convert ? member : nullptr;
}

// What every model offers, whatever it hands out.
const Kiln::ClassInfo& Common() { return Kiln::ClassOf<UIReferenceModelBase>(); }

UIReferenceModelBase& ModelOf(const Kiln::Node& node, Kiln::Component& component) {
    auto* model = dynamic_cast<UIReferenceModelBase*>(&component);
    if (!model) node.Fail(component.Info().name + " is no model.");
    return *model;
}

} // namespace

Value PropertyReference::value() {
    if (!_converter) {
        _accessor = createAccessor();
        _converter = createConverter();
    }
    return _converter(_accessor());
}

Value PropertyReference::value(const Kiln::SceneObject& referrer) {
    const std::string place = ", called from: " + path(referrer);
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

std::string PropertyReference::path(const Kiln::SceneObject& object) {
    return object.Parent() ? path(*object.Parent()) + "." + object.Name() : object.Name();
}

// The functions keep the model's component: streams that it made may use it as long as they are followed.

std::function<Value()> PropertyReference::createAccessor() const {
    if (!isValid()) throw InvalidOperationError(errorMessage());
    const ModelObject model = mTarget->Model();
    const auto* member = model.info ? model.info->FindMember(mMethodName, mEntryType) : nullptr;
    if (!member || !member->get)
        throw InvalidOperationError("Invalid field/property/method: " + mMethodName + ", for " +
                                    TextOf(mTarget));
    return [member, object = model.object, component = mTarget->shared_from_this()] {
        return member->get(object);
    };
}

std::function<Value(const Value&)> PropertyReference::createConverter() const {
    if (!mConverter) return [](const Value& value) { return value; };
    const auto bind = [this](const MemberInfo* member, void* object) {
        return [member, object, component = mConverter->shared_from_this()](const Value& value) {
            return member->convert(object, value);
        };
    };
    if (const auto* common = FindConverter(Common(), mConverterMethod))
        return bind(common, static_cast<Kiln::Component*>(mConverter.Get()));
    const ModelObject model = mConverter->Model();
    if (!model.info) return [](const Value& value) { return value; };
    if (const auto* own = FindConverter(*model.info, mConverterMethod)) return bind(own, model.object);
    throw InvalidOperationError("Invalid method: " + mConverterMethod + ", for " + TextOf(mConverter));
}

void PropertyReference::Read(const Kiln::Node& node, Kiln::TemplateReader& reader,
                             const std::type_info& wanted) {
    const std::string& text = node.Text();
    const auto arrow = text.find(" > ");
    const auto source = reader.FindMember(node.WithText(text.substr(0, arrow)));
    auto& target = ModelOf(node, source.component);
    const auto* member = target.ModelInfo().FindMember(source.name);
    if (!member || !member->get) node.Fail(target.ModelInfo().name + " lists no \"" + source.name + "\".");
    mTarget = target;
    mMethodName = source.name;
    mEntryType = member->kind;

    const auto* type = member->type;
    if (arrow != std::string::npos) {
        const auto conversion = node.WithText(text.substr(arrow + 3));
        const bool isCommon = conversion.Text().find('.') == std::string::npos;
        mConverter = isCommon ? target : ModelOf(node, reader.FindMember(conversion).component);
        mConverterMethod = isCommon ? conversion.Text() : reader.FindMember(conversion).name;
        const auto* converter = FindConverter(Common(), mConverterMethod);
        if (!converter && !isCommon) converter = FindConverter(mConverter->ModelInfo(), mConverterMethod);
        if (!converter) node.Fail("There is no converter \"" + conversion.Text() + "\".");
        if (*converter->argument != *type && *converter->argument != typeid(Value))
            node.Fail("\"" + conversion.Text() + "\" doesn't convert what \"" + mMethodName + "\" gives.");
        type = converter->type;
    }
    if (*type != wanted) node.Fail("\"" + text + "\" doesn't give what is shown here; it needs a converter.");
}

void PropertyReference::CopyTo(PropertyReference& copy, const Kiln::CopyMap& copies) const {
    using Model = Kiln::FieldType<Kiln::Ref<UIReferenceModelBase>>;
    Model::Copy(mConverter, copy.mConverter, copies);
    Model::Copy(mTarget, copy.mTarget, copies);
    copy.mConverterMethod = mConverterMethod;
    copy.mMethodName = mMethodName;
    copy.mEntryType = mEntryType;
}

} // namespace Quorvel
