#include "velmora/platform/device/InstallInfo.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"

namespace velmora {

void InstallInfo::UpdateNullValues(const InstallInfo& other) {
	if (!player) player = other.player;
	for (std::string InstallInfo::* text : {&InstallInfo::platformVersion, &InstallInfo::gameVersion,
			 &InstallInfo::gameBuildNumber, &InstallInfo::gameInstallId}) {
		if ((this->*text).empty()) this->*text = other.*text;
	}
	if (gameInstallTimestamp == 0) gameInstallTimestamp = other.gameInstallTimestamp;
}

std::string InstallInfo::ToText() const {
	return Format("InstallInfo: Player={{ {0} }}, PlatformVersion={1}, GameVersion={2}, GameBuildNumber={3}, "
				  "GameInstallId={4}, GameInstallDate={5}",
		player ? player->ToText() : std::string(), platformVersion, gameVersion, gameBuildNumber, gameInstallId,
		gameInstallDate());
}

std::uint32_t KeyHash(const InstallInfo& install) {
	std::uint32_t hash = 29;
	const auto add = [&hash](std::int64_t item) { hash = hash * 31 + static_cast<std::uint32_t>(item ^ item >> 32); };
	add(install.player ? TextHash(install.player->accountId()) : 0);
	for (const std::string* text :
		{&install.platformVersion, &install.gameVersion, &install.gameBuildNumber, &install.gameInstallId}) {
		add(text->empty() ? 0 : TextHash(*text));
	}
	add(install.gameInstallDate().ticks());
	return hash;
}

} // namespace velmora
