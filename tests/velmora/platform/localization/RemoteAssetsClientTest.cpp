#include "velmora/platform/localization/remote/RemoteAssetsClient.h"

#include "LocalizationFixture.h"
#include "kit/RunUntil.h"
#include "kit/TestServer.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/localization/loading/FileProvider.h"

#include <mutex>

using LocalizationInternal::FileProvider;
using enum LocalizationStatus;

class RemoteAssetsClientTest : public LocalizationFixture {
protected:
	RemoteAssetsClientTest() {
		Select("en");
		server.AnswerBy("GET", "/api/url/localization", [this](const TestRequest&) { return Locked(description); });
		server.AnswerBy("GET", "/file", [this](const TestRequest&) { return Locked(file); });
	}

	TestAnswer Describe(
		std::int64_t version, std::string textVersion, std::string language = "en", std::string url = {}) {
		if (url.empty()) url = server.url("/file");
		return {.body = ToJson(LocalizationInfo{url, language, version, 1, {{"vqz_i18n_version", textVersion}}})};
	}
	Task<> Start(TestAnswer newDescription, TestAnswer newFile) {
		const std::scoped_lock guard(lock);
		description = std::move(newDescription);
		file = std::move(newFile);
		status.reset();
		return Localization::DownloadFromRemoteAssetsAsync(
			Make<RemoteAssetsClient>(server.url(), "game", 120), [this](auto end, const auto&) { status = end; }, 30);
	}
	std::optional<LocalizationStatus> Finish(const Task<>& download) {
		EXPECT_TRUE(StepUntil(engine, 0.01, [&] { return download.isEnded(); }));
		download.result();
		return status;
	}

	const TestAnswer newer{.body = R"({"vqz_i18n_version": "1.3", "play": "Go"})"};

private:
	TestAnswer Locked(const TestAnswer& answer) {
		const std::scoped_lock guard(lock);
		return answer;
	}

	std::mutex lock;
	TestAnswer description;
	TestAnswer file;
	std::optional<LocalizationStatus> status;

protected:
	TestServer server;
};

TEST_F(RemoteAssetsClientTest, ANewerFileIsMergedOnceAndAFailedDownloadLeavesItAlone) {
	EXPECT_EQ(Finish(Start(Describe(1, "1.3"), newer)), SameLanguageDownloaded);
	EXPECT_EQ(server.requests()[0].query, "language=en&platform=android&buildNumber=120&projectName=game");
	EXPECT_EQ(TextOf("play") + TextOf("only_en"), "GoEnglish");
	EXPECT_EQ(Finish(Start(Describe(1, "1.3"), newer)), Latest);

	EXPECT_EQ(Finish(Start(Describe(2, "1.4"), {.status = 500, .body = "down"})), DownloadS3Error);
	EXPECT_EQ(Finish(Start(Describe(2, "1.4"), {.body = "half of a file", .isCut = true})), DownloadS3Error);
	EXPECT_EQ(Finish(Start(Describe(2, "1.4"), {.body = "<html>Sign in</html>"})), DownloadS3Error);
	EXPECT_EQ(Files::ReadAllText(FileProvider::DownloadedLanguagePath("en")), newer.body);
}

TEST_F(RemoteAssetsClientTest, NothingElseChangesTheTexts) {
	const struct {
		TestAnswer description;
		LocalizationStatus status;
	} cases[] = {
		{{.status = 404}, NotFound},
		{{.status = 503}, ServerError},
		{{.body = "<html>"}, ServerError},
		{Describe(1, "1.3", "../en"), ServerError},
		{Describe(1, "1.3", "en", "file:///etc/passwd"), ServerError},
		{Describe(1, "1.2.0"), UserCancel},
		{Describe(1, "1.2"), UserCancel},
		{Describe(1, "new"), UserCancel},
		{Describe(1, "1.3", "pt-BR"), DifferentLanguageDownloaded},
	};
	for (const auto& each : cases)
		EXPECT_EQ(Finish(Start(each.description, newer)), each.status) << each.description.body;
	const TestAnswer stale{.body = R"({"vqz_i18n_version": "1.2.0", "play": "Go"})"};
	EXPECT_EQ(Finish(Start(Describe(1, "1.3"), stale)), SameLanguageDownloaded);
	EXPECT_EQ(TextOf("play"), "Play");
}

TEST_F(RemoteAssetsClientTest, ADownloadForAFormerLanguageIsDropped) {
	const Task<> download = Start(Describe(1, "1.3"), newer);
	Select("pt-BR");
	EXPECT_EQ(Finish(download), std::nullopt);
	Select("en");
	EXPECT_EQ(TextOf("play"), "Play");
}
