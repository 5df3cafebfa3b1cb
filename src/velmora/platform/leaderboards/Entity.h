#pragma once

#include "velmora/base/records/Record.h"

namespace velmora::Leaderboards {

// One entry of a leaderboard.
struct Entity {
	std::string id; // usually an account id
	std::int64_t score = 0;
	std::int32_t rank = 0; // starting at 1

	void List(Members& m) { m("publicID", id)("score", score)("rank", rank); }
	bool operator==(const Entity&) const = default;
};

// An entry with custom metadata.
template<class T>
struct TypedEntity : Entity {
	T metadata{};

	void List(Members& m) {
		Entity::List(m);
		m("metadata", metadata);
	}
	// Compares only ids, not ranks.
	int CompareTo(const TypedEntity& other) const { return id.compare(other.id); }
};

// The form in which entries are transferred and cached.
using JsonEntity = TypedEntity<JsonValue>;

inline JsonEntity ToJsonEntity(const Entity& entity) { return {entity, JsonValue::Object()}; }

// Throws a JsonException when an entry's metadata do not fit the type that the caller expects.
using MetadataCheck = void (*)(const JsonEntity& entity);

// Missing metadata gives a default T. Throws a JsonException when the metadata cannot be parsed as T.
template<class T>
TypedEntity<T> ToTypedEntity(const JsonEntity& entity) {
	return {entity, entity.metadata.IsNull() ? T{} : FromJson<T>(entity.metadata)};
}

} // namespace velmora::Leaderboards
