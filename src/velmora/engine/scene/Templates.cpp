#include "velmora/engine/scene/Templates.h"

#include "velmora/base/Exception.h"

#include <algorithm>
#include <unordered_map>

namespace velmora {

namespace {

// By file. They stay while the game runs, since templates consist of each other and most are used again and again.
std::unordered_map<std::string, std::shared_ptr<const Template>> known;
// What is being read now, outermost first: a template must not contain itself.
std::vector<std::string> reading;

}  // namespace

std::shared_ptr<const Template> Templates::Get(const std::string& address) {
	auto& found = known[Catalogue::FileOf(address, ".xml")];
	if (found) return found;
	if (std::find(reading.begin(), reading.end(), address) != reading.end()) {
		throw FormatException("The template " + address + " contains itself");
	}
	const std::string text = Catalogue::Read(address, ".xml");
	reading.push_back(address);
	struct Done {
		~Done() { reading.pop_back(); }
	} done;
	found = Template::Read(text, address + ".xml",
		[](const std::string& inner) { return Catalogue::Has(inner, ".xml") ? Get(inner) : nullptr; });
	return found;
}

void Templates::Clear() { known.clear(); }

std::shared_ptr<const Template> AssetLoader<Template>::Load(const std::string& address) {
	return Templates::Get(address);
}

Task<Ref<Object>> Templates::Instantiate(
	AssetKey key, Ref<Object> parent, std::shared_ptr<Scope> scope, CancellationToken token) {
	const bool wanted = static_cast<bool>(parent);
	auto handle = AssetHandle<Template>::Load(key);
	co_await WaitUntil([&] { return handle->isDone(); }, token);
	const auto content = handle->asset();
	if (!content || (wanted && !parent)) co_return Ref<Object>();
	Object& made = content->Instantiate(parent.get(), scope.get());
	co_return Ref<Object>(&made);
}

} // namespace velmora
