#pragma once

#include "base/records/Record.h"

namespace Velmora::Leaderboards {

// One entry of a leaderboard.
struct Entity {
	std::string id; // usually an account id
	std::int64_t score = 0;
	std::int32_t rank = 0; // from 1

	void List(Members& m) { m("publicID", id)("score", score)("rank", rank); }
	bool operator==(const Entity&) const = default;
};

// An entry with the metadata that the service keeps beside it.
template<class T>
struct TypedEntity : Entity {
	T metadata{};

	void List(Members& m) {
		Entity::List(m);
		m("metadata", metadata);
	}
	// By id alone, so sorting does not order by rank.
	int CompareTo(const TypedEntity& other) const { return id.compare(other.id); }
};

// As entries travel and are cached.
using JsonEntity = TypedEntity<JsonValue>;

inline JsonEntity ToJsonEntity(const Entity& entity) { return {entity, JsonValue::Object()}; }

// Absent metadata becomes the default of T; metadata of another type throws a JsonException.
template<class T>
TypedEntity<T> ToTypedEntity(const JsonEntity& entity) {
	return {entity, entity.metadata.IsNull() ? T{} : FromJson<T>(entity.metadata)};
}

} // namespace Velmora::Leaderboards
