/*
 * Turns IdentificationData into JSON text for the file saver and back, and checks an
 * identification for gaps. The current state and the two installs can share one player object, so
 * Players writes it once and restores the sharing on reading. Storing and loading must therefore
 * visit the players in the same order: the current player, the current install's, the first
 * install's. File errors on writing and errors in the text are logged and reported through the
 * return value.
 */
#include "velmora/platform/device/IdentificationService.h"

#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/device/IPlatformIdentification.h"

#include <algorithm>

namespace velmora {

namespace {

// A player restored from the file, which does not contain the access token.
struct StoredPlayer : IPlatformPlayer {
	std::string name_;
	std::string accountId_;
	std::string privateId_;
	std::string publicId_;
	DateTime bannedUntil_;
	std::string banReason_;
	// Stays empty. authenticationToken returns a reference, so a member has to back it.
	std::string noToken;

	StoredPlayer() = default;
	explicit StoredPlayer(const IPlatformPlayer& player)
		: name_(player.name()),
		  accountId_(player.accountId()),
		  privateId_(player.privatePlayerId()),
		  publicId_(player.publicPlayerId()),
		  bannedUntil_(player.bannedUntil()),
		  banReason_(player.banReason()) {}

	const std::string& name() const override { return name_; }
	const std::string& privatePlayerId() const override { return privateId_; }
	const std::string& publicPlayerId() const override { return publicId_; }
	const std::string& accountId() const override { return accountId_; }
	const std::string& authenticationToken() const override { return noToken; }
	DateTime bannedUntil() const override { return bannedUntil_; }
	const std::string& banReason() const override { return banReason_; }

	void List(Members& m) {
		m("name", name_)("accountId", accountId_)("privateId", privateId_)("publicId", publicId_);
		m("bannedUntil", bannedUntil_)("banReason", banReason_);
	}
};

// Numbers the players in the order in which they occur. The first occurrence is written in full, later ones as a
// reference by number.
class Players {
public:
	std::optional<JsonValue> Write(const std::shared_ptr<IPlatformPlayer>& player) {
		if (!player) return std::nullopt;
		// Compares pointers, not content: two separate objects for the same account are both
		// written in full.
		const auto known = std::ranges::find(players, player);
		JsonValue json;
		// A new player gets the next free number, since known is then the end of the list. With
		// one player listed, a new one becomes 2, while the listed one yields only a "ref" of 1.
		json["ref"] = known - players.begin() + 1;
		if (known != players.end()) return json;
		players.push_back(player);
		json["type"] = "PlatformPlayer";
		for (const JsonMember& member : ToJsonValue(StoredPlayer(*player)).members()) json[member.name] = member.value;
		return json;
	}

	void Read(const std::optional<JsonValue>& json, std::shared_ptr<IPlatformPlayer>& player) {
		if (!json) return;
		// A number one past the list introduces a new player, and a smaller one refers back. With
		// one player read, 2 adds a player, 1 returns the first, and 0, 3 or a missing "ref"
		// throws.
		const std::uint64_t number = json->Find("ref") ? json->Find("ref")->AsUnsigned() : 0;
		if (number == players.size() + 1)
			players.push_back(std::make_shared<StoredPlayer>(FromJson<StoredPlayer>(*json)));
		if (number == 0 || number > players.size()) throw JsonException("there is no such player");
		player = players[number - 1];
	}

private:
	std::vector<std::shared_ptr<IPlatformPlayer>> players;
};

// The JSON form of InstallInfo.

struct StoredInstall : InstallInfo {
	// Kept as raw JSON, because a reference can be resolved only with the Players list of the
	// whole document.
	std::optional<JsonValue> playerJson;

	void List(Members& m) {
		m("player", playerJson);
		InstallInfo::List(m);
	}
};

struct StoredIdentification {
	std::optional<JsonValue> player;
	StoredInstall currentInstall;
	StoredInstall firstInstall;
	std::int64_t sessionCount = 0;
	std::int64_t lastSessionStartTimestamp = 0;
	std::int64_t currentSessionStartTimestamp = 0;

	// Leaves out the players, which the caller passes through Players separately.
	explicit StoredIdentification(const IdentificationData& data)
		: currentInstall{data.currentInstall, {}},
		  firstInstall{data.firstInstall, {}},
		  sessionCount(data.sessionCount),
		  lastSessionStartTimestamp(data.lastSessionStartTimestamp),
		  currentSessionStartTimestamp(data.currentSessionStartTimestamp) {}

	void List(Members& m) {
		m("player", player)("currentInstall", currentInstall)("firstInstall", firstInstall)(
			"sessionCount", sessionCount);
		m("lastSessionStartTimestamp", lastSessionStartTimestamp);
		m("currentSessionStartTimestamp", currentSessionStartTimestamp);
	}
};

} // namespace

bool IdentificationService::StoreIdentificationData(const IdentificationData& data) {
	StoredIdentification stored(data);
	Players players;
	stored.player = players.Write(data.player);
	stored.currentInstall.playerJson = players.Write(data.currentInstall.player);
	stored.firstInstall.playerJson = players.Write(data.firstInstall.player);
	try {
		fileSaver->Write(ToJson(stored));
		hasFailed = false;
		return true;
	} catch (const FileException& exception) {
		// Warns only about the first of several failures in a row; a successful write clears the
		// flag, so a later failure is logged again.
		if (!std::exchange(hasFailed, true))
			Log::Warning("[Identification] Failed to save data due to IO error: " + exception.message());
		return false;
	}
}

std::optional<std::string> IdentificationService::FetchIdentificationData() const {
	std::string text;
	Log::Guard("reading the identification", [&] {
		if (fileSaver->Exists()) text = fileSaver->Read();
	});
	// A blank file counts as no data, just like an absent one.
	return IsBlank(text) ? std::nullopt : std::optional(std::move(text));
}

// Empty when nothing is stored, the text cannot be loaded or it holds no player.
std::string IdentificationService::FetchAccountId() const {
	const std::optional<std::string> text = FetchIdentificationData();
	IdentificationData data;
	return text && LoadIdentificationData(*text, data) && data.player ? data.player->accountId() : std::string();
}

bool IdentificationService::LoadIdentificationData(const std::string& text, IdentificationData& data) {
	try {
		// Works on copies and assigns data only at the end, so text that fails halfway leaves the
		// caller's data unchanged.
		StoredIdentification stored(data);
		Populate(stored, text);
		Players players;
		std::shared_ptr<IPlatformPlayer> player = data.player;
		// Same order as in StoreIdentificationData: a full entry has to be read before the
		// references to it.
		players.Read(stored.player, player);
		players.Read(stored.currentInstall.playerJson, stored.currentInstall.player);
		players.Read(stored.firstInstall.playerJson, stored.firstInstall.player);
		// Only the InstallInfo part of each install is copied; its playerJson is no longer needed.
		data = {player, stored.currentInstall, stored.firstInstall, stored.sessionCount,
			stored.lastSessionStartTimestamp, stored.currentSessionStartTimestamp};
		return true;
	} catch (const std::exception& exception) {
		Log::Information(std::string("[Identification] Error when loading data: ") + exception.what());
		return false;
	}
}

bool IdentificationService::VerifyIdentificationData(const IPlatformIdentification& identification) {
	// Collects all problems first, so that a single log line names every gap.
	std::vector<std::string> problems;
	if (!identification.player()) problems.push_back("Player is null");
	const std::pair<const char*, std::string> texts[] = {{"DeviceId", identification.deviceId()},
		{"AdId", identification.adId()}, {"BundleId", identification.bundleId()},
		{"ProjectId", identification.projectId()}, {"TenantId", identification.tenantId()}};
	for (const auto& [name, text] : texts) {
		if (text.empty()) problems.push_back(std::string(name) + " is null or empty");
	}
	if (problems.empty()) return true;
	Log::Information("[Identification] Error when verifying data: " + Join(problems, ", "));
	return false;
}

} // namespace velmora
