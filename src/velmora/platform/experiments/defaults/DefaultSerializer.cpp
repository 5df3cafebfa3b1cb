#include "velmora/platform/experiments/defaults/DefaultSerializer.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/experiments/defaults/StoredTests.h"

#include <algorithm>

namespace velmora::Experiments {

namespace {

constexpr const char* KnownTestsKey = "ABTest.KnowTests";
constexpr const char* LastSavedHashKey = "VQZ.ABTests.DefaultSerializer.LastSavedHash";

} // namespace

void DefaultSerializer::Save(const std::vector<ABTestTest>& tests) {
	Preferences& preferences = Preferences::Current();
	preferences.SetText(KnownTestsKey, ToBase64(SerializeTests(tests)));
	if (remoteTestSerializer) {
		remoteTestSerializer->Save(tests);
		preferences.SetInteger(LastSavedHashKey, CalculateTestsHash(tests));
	}
	preferences.TrySave();
}

std::vector<ABTestTest> DefaultSerializer::Load() {
	const std::string stored = Preferences::Current().GetText(KnownTestsKey);
	if (stored.empty()) return {};
	try {
		return DeserializeTests(FromBase64(stored));
	} catch (const FormatException&) {
		Clear();
		return {};
	}
}

void DefaultSerializer::Clear() {
	Preferences::Current().Delete(KnownTestsKey);
	if (remoteTestSerializer) remoteTestSerializer->Clear();
}

std::int32_t CalculateTestsHash(std::vector<ABTestTest> tests) {
	std::ranges::stable_sort(tests, {}, [](const ABTestTest& test) { return ToUtf16(test.name); });
	std::string text;
	for (const ABTestTest& test : tests) text += test.ToText();
	return TextHash(text);
}

} // namespace velmora::Experiments
