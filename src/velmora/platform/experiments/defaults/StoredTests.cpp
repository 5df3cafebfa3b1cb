#include "velmora/platform/experiments/defaults/StoredTests.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/serialization/Nrbf.h"

namespace velmora::Experiments {

namespace {

constexpr char Library[] = "Velmora.Platform";
constexpr char TestClass[] = "Velmora.Platform.ABTestTest";

} // namespace

std::string SerializeTests(const std::vector<ABTestTest>& tests) {
	std::vector<JsonValue> objects;
	for (const ABTestTest& test : tests) objects.push_back(Nrbf::Object(TestClass, ToJsonValue(test).members()));
	return Nrbf::SerializeArray(objects, TestClass, Library);
}

std::vector<ABTestTest> DeserializeTests(std::string_view bytes) {
	try {
		return FromJson<std::vector<ABTestTest>>(Nrbf::DeserializeArray(bytes, TestClass));
	} catch (const JsonException& failure) {
		throw FormatException("These bytes are no array of A/B tests: " + failure.message());
	}
}

} // namespace velmora::Experiments
