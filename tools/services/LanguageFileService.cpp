#include "services/LanguageFileService.h"

namespace {

constexpr const char* VersionKey = "vqz_i18n_version";

} // namespace

void LanguageFileService::AddRoutes(Router& router) {
	router.AddPublic("GET", "/api/url/localization", std::bind_front(&LanguageFileService::Describe, this));
	router.AddPublic("GET", "/language-files/{language}",
		[this](const Call& call) { return JsonResponse(FileOf(call.Argument("language")).texts); });
}

void LanguageFileService::AddSettings(JsonValue& settings, const std::string& url) const {
	for (const char* name : {"ProductionUrl", "StagingUrl"}) settings["Localization"][name] = url;
}

void LanguageFileService::Upload(const std::string& language, JsonValue texts) {
	LocalLanguageFile& file = state[language];
	file = {file.version + 1, std::move(texts)};
}

const LocalLanguageFile& LanguageFileService::FileOf(const std::string& language) const {
	const LocalLanguageFile* file = state.Find(language);
	if (!file) throw HttpError{404, "no such language"};
	return *file;
}

ServerResponse LanguageFileService::Describe(const Call& call) const {
	const std::string language = call.Parameter("language");
	const LocalLanguageFile& file = FileOf(language);
	JsonValue info;
	info["url"] = "http://" + call.Header("Host") + "/language-files/" + language;
	info["language"] = language;
	info["version"] = file.version;
	info["assetSize"] = file.texts.Write().size();
	JsonValue& metadata = info["metadata"] = JsonValue::Object();
	if (const JsonValue* version = file.texts.Find(VersionKey)) metadata[VersionKey] = *version;
	return JsonResponse(info);
}
