#include "velmora/platform/leaderboards/StrovaCache.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/persistency/FilePersistency.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

#include <algorithm>

namespace velmora::Leaderboards {

namespace {

constexpr double ValidityInHours = 12;

constexpr const char* OneMember = "MemberScoreAndRank";
constexpr const char* SeveralMembers = "MultipleMembersScoreAndRank";
constexpr const char* AroundMember = "MembersAroundMember";
constexpr const char* TopMembers = "TopNMembers";

// Hashes a text such as "TopNMembers_stage_Object_50". The order of the arguments does not matter.
std::int32_t GetKey(const char* read, const StrovaCache::Board& board, std::vector<std::string> arguments) {
	std::ranges::sort(arguments);
	arguments.insert(arguments.begin(), {read, board.id, board.metadataType});
	return TextHash(Join(arguments, "_"));
}

} // namespace

StrovaCache::StrovaCache(std::shared_ptr<IFilePersistency> file, IPlatformTelemetry& telemetry)
	: file(std::move(file)) {
	const auto valid = telemetry.metrics().CreateCounter(
		"velmora.platform.sdk.leaderboards.cache_hits_valid", "Leaderboards SDK valid cache hits");
	const auto expired = telemetry.metrics().CreateCounter(
		"velmora.platform.sdk.leaderboards.cache_hits_expired", "Leaderboards SDK expired cache hits");

	const DateTime oldest = DateTime::UtcNow().AddHours(-ValidityInHours);
	for (auto& [key, entry] : ReadFile()) {
		const bool isValid = entry.writeTime >= oldest;
		(isValid ? valid : expired)->Add(1);
		if (isValid) cache.Set(key, std::move(entry));
	}
	Save();
}

StrovaCache::Entries StrovaCache::ReadFile() const {
	try {
		return file->Read<Entries>().value_or(Entries());
	} catch (const Exception& exception) {
		Log::Warning("The leaderboard cache cannot be read and starts empty: " + exception.message());
		return {};
	}
}

void StrovaCache::Save() const {
	try {
		file->Write(cache);
		isFailing = false;
	} catch (const FileException& exception) {
		if (!std::exchange(isFailing, true))
			Log::Warning("The leaderboard cache cannot be written: " + exception.message());
	}
}

void StrovaCache::CacheMemberScoreAndRank(const Board& board, const JsonEntity& entity) {
	AddCacheEntry(GetKey(OneMember, board, {entity.id}), {entity});
}

void StrovaCache::CacheMultipleMembersScoreAndRank(const Board& board, const Entities& entities) {
	std::vector<std::string> ids;
	for (const JsonEntity& entity : entities) ids.push_back(entity.id);
	AddCacheEntry(GetKey(SeveralMembers, board, std::move(ids)), entities);
}

void StrovaCache::CacheMembersAroundMember(
	const Board& board, const std::string& entityId, std::int32_t pageSize, const Entities& entities) {
	AddCacheEntry(GetKey(AroundMember, board, {entityId, ToText(pageSize)}), entities);
}

void StrovaCache::CacheTopNMembers(const Board& board, std::int32_t pageSize, const Entities& entities) {
	AddCacheEntry(GetKey(TopMembers, board, {ToText(pageSize)}), entities);
}

bool StrovaCache::TryGetMemberScoreAndRank(const Board& board, const std::string& entityId, JsonEntity& entity) const {
	Entities entities;
	TryGetCacheEntry(GetKey(OneMember, board, {entityId}), entities);
	entity = entities.empty() ? JsonEntity() : entities.front();
	return !entities.empty();
}

bool StrovaCache::TryGetMultipleMembersScoreAndRank(
	const Board& board, std::vector<std::string>& entityIds, Entities& entities) const {
	std::ranges::sort(entityIds);
	return TryGetCacheEntry(GetKey(SeveralMembers, board, entityIds), entities);
}

bool StrovaCache::TryGetMembersAroundMember(
	const Board& board, const std::string& entityId, std::int32_t pageSize, Entities& entities) const {
	return TryGetCacheEntry(GetKey(AroundMember, board, {entityId, ToText(pageSize)}), entities);
}

bool StrovaCache::TryGetCacheTopNMembers(const Board& board, std::int32_t pageSize, Entities& entities) const {
	return TryGetCacheEntry(GetKey(TopMembers, board, {ToText(pageSize)}), entities);
}

void StrovaCache::AddCacheEntry(std::int32_t key, const Entities& entities) {
	cache.Set(key, {DateTime::UtcNow(), entities});
	Save();
}

bool StrovaCache::TryGetCacheEntry(std::int32_t key, Entities& entities) const {
	const StrovaCacheData* entry = cache.Find(key);
	entities = entry ? entry->entities : Entities();
	return entry != nullptr;
}

} // namespace velmora::Leaderboards
