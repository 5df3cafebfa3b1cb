#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/core/files/FileSystem.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

#include <functional>

namespace velmora::CrossPromo {

// Stores maps as JSON files, one per cache id. Never throws: an unreadable file counts as empty, and a failed write is
// logged.
class CrossPromoCacheManager {
public:
	static constexpr char CrossPromoCacheFolderName[] = "CrossPromoCache";

	CrossPromoCacheManager(const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IFileSystem> fileSystem,
		const std::string& rootPath);

	template<class T>
	void Save(const std::string& cacheId, const OrderedMap<std::string, T>& data) {
		Write(cacheId, ToJson(data));
	}
	// Drops entries whose value is null.
	template<class T>
	OrderedMap<std::string, T> Load(const std::string& cacheId) {
		OrderedMap<std::string, T> data;
		Read(cacheId, [&](const JsonMember& entry) { data.Set(entry.name, FromJson<T>(entry.value)); });
		return data;
	}

private:
	std::string PathOf(const std::string& cacheId) const;
	void Write(const std::string& cacheId, std::string_view json);
	void Read(const std::string& cacheId, const std::function<void(const JsonMember&)>& readEntry);

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IFileSystem> fileSystem;
	std::string folder;
};

} // namespace velmora::CrossPromo
