#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The current texts of one language. The version counts the uploads.
struct LocalLanguageFile {
	std::int64_t version = 0;
	JsonValue texts;

	void List(Members& m) { m("version", version)("texts", texts); }
};

// The localization asset service, and the file storage that its URLs point to: one current file per language.
class LanguageFileService : public StatefulService<OrderedMap<std::string, LocalLanguageFile>> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	// The texts carry their own version under "vqz_i18n_version".
	void Upload(const std::string& language, JsonValue texts);

private:
	const LocalLanguageFile& FileOf(const std::string& language) const;
	ServerResponse Describe(const Call& call) const;
};
