#include "velmora/platform/popups/api/SnakeCaseSerializer.h"

#include "velmora/base/text/Text.h"

namespace velmora::Popups {

namespace {

bool IsCapital(char letter) { return letter >= 'A' && letter <= 'Z'; }

// Consecutive capitals count as one word: "OfferSKU" becomes "offer_sku".
std::string JsonNameOf(std::string_view name) {
	if (name.empty() || !IsCapital(name.front())) return std::string(name);
	std::string words(1, name.front());
	for (std::size_t index = 1; index < name.size(); ++index) {
		if (IsCapital(name[index]) && !IsCapital(name[index - 1])) words += '_';
		words += name[index];
	}
	return ToLower(words);
}

void* AddMapValue(const TypeDescriptor& map, void* sample) {
	const std::string text;
	const std::int64_t number = 0; // large enough for any other key type
	return map.put(sample, map.key->kind == TypeKind::Text ? static_cast<const void*>(&text) : &number);
}

} // namespace

void SnakeCaseSerializer::RenameMembers(JsonValue& json, const TypeDescriptor& type, void* sample) {
	if (json.size() == 0) return;
	if (type.kind == TypeKind::Optional || type.kind == TypeKind::Pointer) {
		if (void* target = type.create(sample, &json)) RenameMembers(json, *type.element, target);
	} else if (json.IsArray() && (type.kind == TypeKind::List || type.kind == TypeKind::Array)) {
		for (JsonValue& item : json.Items()) RenameMembers(item, *type.element, AddElement(type, sample));
	} else if (json.IsObject() && type.kind == TypeKind::Map) {
		for (JsonMember& entry : json.Members()) RenameMembers(entry.value, *type.element, AddMapValue(type, sample));
	} else if (json.IsObject() && type.kind == TypeKind::Record) {
		RenameRecord(json, type, sample);
	}
}

void SnakeCaseSerializer::RenameRecord(JsonValue& json, const TypeDescriptor& type, void* sample) {
	JsonValue renamed = JsonValue::Object();
	for (const Member& member : type.table(sample).members()) {
		const JsonValue* found = json.FindIgnoringCase(JsonNameOf(member.name));
		if (found && !member.constant)
			RenameMembers(renamed[member.name] = *found, *member.descriptor, member.In(sample));
	}
	json = std::move(renamed);
}

} // namespace velmora::Popups
