/*
 * Turns payloads into JSON text and back, with an optional pass that renames record members
 * between their C++ names and the policy's. Encode builds the JSON tree first and renames it
 * afterwards; Decode renames the parsed tree first, so that ReadValue finds the C++ names. The
 * pass walks the JSON tree and the C++ value side by side, since the value supplies the member
 * names and nested types.
 */
#include "velmora/platform/korvane/serializers/JsonPayloadSerializer.h"

namespace velmora {

namespace {

// Follows element types down to the innermost one, so a list of maps of records counts, but a list
// of strings does not. The members of a record are not examined.
bool HoldsRecords(const TypeDescriptor& type) {
	return type.element ? HoldsRecords(*type.element) : type.kind == TypeKind::Record;
}

// Renames the members of records in a JSON value, guided by the C++ value that it was created from or will be parsed
// into. Member names can only be listed from an instance, so an empty container temporarily gets a sample element.
struct MemberRenamer {
	NamingPolicy policy;
	bool isOutgoing;

	void Visit(const TypeDescriptor& type, void* value, JsonValue& json) const {
		if (json.IsNull() || !HoldsRecords(type)) return;
		switch (type.kind) {
		case TypeKind::Record: return VisitRecord(type, value, json);
		case TypeKind::List:
		case TypeKind::Array: return VisitList(type, value, json);
		case TypeKind::Map: return VisitMap(type, value, json);
		case TypeKind::Pointer:
		case TypeKind::Optional: return VisitHolder(type, value, json);
		default: return;
		}
	}

	void VisitRecord(const TypeDescriptor& type, void* record, JsonValue& json) const {
		if (!json.IsObject()) return;
		const std::vector<Member>& members = type.table(record).members();
		for (JsonMember& entry : json.Members()) {
			// Outgoing names are matched exactly, incoming ones through the policy and without
			// regard to case. With a snake_case policy, playerName goes out as player_name, and
			// Player_Name comes back as playerName. Unmatched names stay as they are.
			const auto member = std::ranges::find_if(members, [&](const Member& each) {
				return isOutgoing ? each.name == entry.name : EqualsIgnoreCase(policy(each.name), entry.name);
			});
			if (member == members.end()) continue;
			entry.name = isOutgoing ? policy(member->name) : std::string(member->name);
			if (!member->constant) Visit(*member->descriptor, member->In(record), entry.value);
		}
	}

	void VisitList(const TypeDescriptor& type, void* list, JsonValue& json) const {
		if (!json.IsArray()) return;
		const std::size_t count = type.elements(list).count;
		// With 2 elements and 5 JSON items, one sample is added at index 2: items 0 and 1 use
		// their own elements, items 2 to 4 share the sample, and the resize drops it again.
		if (count < json.size()) AddElement(type, list);
		for (std::size_t i = 0; i < json.size(); ++i)
			Visit(*type.element, ElementAt(type, list, std::min(i, count)), json.Items()[i]);
		type.resize(list, count);
	}

	void VisitMap(const TypeDescriptor& type, void* map, JsonValue& json) const {
		if (!json.IsObject()) return;
		std::vector<void*> values;
		type.visit(map, &values,
			[](void* found, const void*, void* value) { static_cast<std::vector<void*>*>(found)->push_back(value); });
		const bool needsSample = values.empty();
		if (needsSample) {
			if (type.key->kind == TypeKind::Custom) return;
			const std::string text;
			const std::int64_t zero = 0;
			values.push_back(type.key->kind == TypeKind::Text ? type.put(map, &text) : type.put(map, &zero));
		}
		// Pairs by position. With 1 value and 3 JSON members, all three use the value at index 0.
		for (std::size_t i = 0; i < json.size(); ++i)
			Visit(*type.element, values[std::min(i, values.size() - 1)], json.Members()[i].value);
		if (needsSample) type.clear(map);
	}

	void VisitHolder(const TypeDescriptor& type, void* holder, JsonValue& json) const {
		if (void* held = type.target(holder)) return Visit(*type.element, held, json);
		if (void* sample = type.create(holder, &json)) Visit(*type.element, sample, json);
		type.clear(holder);
	}
};

} // namespace

std::string JsonPayloadSerializer::Encode(const Payload& payload) const {
	if (payload.isEmpty()) return JsonValue().Write();
	if (!payload.descriptor()) throw ArgumentException("A protocol-buffers message needs its own serializer");
	JsonValue json = ValueToJson(*payload.descriptor(), payload.value());
	if (namingPolicy) MemberRenamer{namingPolicy, true}.Visit(*payload.descriptor(), payload.value(), json);
	return json.Write();
}

void JsonPayloadSerializer::Decode(const std::string& bytes, const Payload& target) const {
	if (target.isEmpty() || bytes.empty()) return;
	if (!target.descriptor()) throw ArgumentException("A protocol-buffers message needs its own serializer");
	JsonValue json = JsonValue::Parse(bytes);
	if (json.IsNull()) return;
	if (namingPolicy) MemberRenamer{namingPolicy, false}.Visit(*target.descriptor(), target.value(), json);
	ReadValue(*target.descriptor(), target.value(), json);
}

} // namespace velmora
