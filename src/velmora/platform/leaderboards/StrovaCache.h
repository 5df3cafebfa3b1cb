#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/leaderboards/Entity.h"

namespace velmora {
class IFilePersistency;
class IPlatformTelemetry;
} // namespace velmora

namespace velmora::Leaderboards {

struct StrovaCacheData {
	DateTime writeTime;
	std::vector<JsonEntity> entities;

	void List(Members& m) { m("WriteTime", writeTime)("Entities", entities); }
};

// Caches the last response of each leaderboard query in memory and in a file, so that a screen can show scores
// immediately, even after a restart. Keys are hashes of the query. Expired entries are removed only when the cache is
// created. The file is replaced atomically; if that fails, as on a full disk, the entries stay in memory. TryGet...
// clears its output on a cache miss.
class StrovaCache {
public:
	using Entities = std::vector<JsonEntity>;
	struct Board {
		std::string id;
		std::string metadataType;
	};

	// Starts empty when the file cannot be read.
	StrovaCache(std::shared_ptr<IFilePersistency> file, IPlatformTelemetry& telemetry);

	void CacheMemberScoreAndRank(const Board& board, const JsonEntity& entity);
	void CacheMultipleMembersScoreAndRank(const Board& board, const Entities& entities);
	void CacheMembersAroundMember(
		const Board& board, const std::string& entityId, std::int32_t pageSize, const Entities& entities);
	void CacheTopNMembers(const Board& board, std::int32_t pageSize, const Entities& entities);

	bool TryGetMemberScoreAndRank(const Board& board, const std::string& entityId, JsonEntity& entity) const;
	// Sorts entityIds.
	bool TryGetMultipleMembersScoreAndRank(
		const Board& board, std::vector<std::string>& entityIds, Entities& entities) const;
	bool TryGetMembersAroundMember(
		const Board& board, const std::string& entityId, std::int32_t pageSize, Entities& entities) const;
	bool TryGetCacheTopNMembers(const Board& board, std::int32_t pageSize, Entities& entities) const;

private:
	using Entries = OrderedMap<std::int32_t, StrovaCacheData>;

	Entries ReadFile() const;
	void Save() const;
	void AddCacheEntry(std::int32_t key, const Entities& entities);
	bool TryGetCacheEntry(std::int32_t key, Entities& entities) const;

	const std::shared_ptr<IFilePersistency> file;
	Entries cache;
	mutable bool isFailing = false; // as on a full disk; it is said once
};

} // namespace velmora::Leaderboards
