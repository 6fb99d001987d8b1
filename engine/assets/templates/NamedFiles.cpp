/*
 * Finds the asset files that planned objects name, without creating the objects. JSON alone
 * doesn't tell an address from other text, so each value is followed together with the type of its
 * field until an asset type is reached. Whatever doesn't fit, such as an unknown class or field,
 * is skipped.
 */
#include "engine/assets/templates/NamedFiles.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/core/fields/ClassType.h"

namespace tallivar {
namespace {

// Walks through a text together with the types that it will be read as.
class NameCollector {
public:
    void Search(const ObjectPlan& object) {
        for (const ComponentPlan& component : object.components) {
            const ClassType* type = ClassType::Find(component.ClassName());
            if (!type) continue;
            // Put keeps records of the same field side by side for merging, and each is searched.
            // If one sets a picture to "A" and a later one to "B", both files are noted.
            for (const FieldPlan& field : component.fields) SearchMember(*type, field.name, field.value);
        }
        for (const ObjectPlan& child : object.children) Search(child);
    }

    std::vector<const AssetFile*> files;

private:
    // The recursion ends with the text, even if a class can contain itself through a list or
    // pointer.
    void Search(const FieldType& type, const Json& json) {
        switch (type.kind) {
            case TypeKind::Asset: return Note(type.As<AssetType>(), json);
            case TypeKind::Class: return SearchRecord(type.As<ClassType>(), json);
            case TypeKind::Optional: return Search(*type.As<OptionalType>().item, json);
            case TypeKind::List: return SearchItems(*type.As<ListType>().item, json);
            case TypeKind::Map: return SearchItems(*type.As<MapType>().item, json);
            case TypeKind::Pointer: return SearchFamily(*type.As<PointerType>().family, json);
            default: return;
        }
    }

    void SearchItems(const FieldType& item, const Json& json) {
        // Lists and maps share this loop: a map is a record whose keys don't matter here.
        for (std::size_t i = 0; i < json.Size(); ++i) Search(item, json.IsList() ? json[i] : json.Members()[i].value);
    }

    void SearchFamily(const ClassType& family, const Json& json) {
        // The text may choose a class of the family with "is". Without it, the family's own class
        // applies, and an unknown name ends the search here.
        if (const ClassType* type = json["is"].IsText() ? ClassType::Find(json["is"].Text()) : &family) SearchRecord(*type, json);
    }

    void SearchRecord(const ClassType& type, const Json& json) {
        if (!json.IsRecord()) return;
        for (const JsonMember& member : json.Members()) SearchMember(type, member.key, member.value);
    }

    void SearchMember(const ClassType& type, std::string_view name, const Json& json) {
        if (const Field* field = type.FindField(name)) Search(*field->type, json);
    }

    void Note(const AssetType& type, const Json& address) {
        // The target type takes part in the lookup, so the address is resolved as the kind of
        // asset that the field expects.
        const AssetFile* file = address.IsText() ? The<Assets>().Files().At(*type.target, address.Text()) : nullptr;
        if (file && std::ranges::find(files, file) == files.end()) files.push_back(file);
    }
};

}  // namespace

std::vector<const AssetFile*> FilesNamedBy(const std::vector<ObjectPlan>& plans) {
    NameCollector collector;
    for (const ObjectPlan& plan : plans) collector.Search(plan);
    // A member isn't moved automatically on return, so without std::move the list would be copied.
    return std::move(collector.files);
}

}  // namespace tallivar
