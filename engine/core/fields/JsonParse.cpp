// The only file of the engine that includes the JSON library, because that is slow to compile.
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/fields/Json.h"

namespace tallivar {
namespace {

// Builds our own value from the library's parser events. The function names are the library's.
class ValueBuilder {
public:
    // Set when the outermost value is complete, which is when open_ is empty.
    Json result;

    bool null() { return Put(Json()); }
    bool boolean(bool flag) { return Put(flag); }
    bool number_integer(std::int64_t whole) { return Put(whole); }
    // Numbers from 2^63 up don't fit the signed whole_, so 9223372036854775808 becomes a real
    // number and may lose digits.
    bool number_unsigned(std::uint64_t whole) { return std::in_range<std::int64_t>(whole) ? Put(whole) : Put(static_cast<double>(whole)); }
    bool number_float(double real, const std::string&) { return Put(real); }
    bool string(std::string& text) { return Put(std::move(text)); }
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool start_object(std::size_t) { return Open(Json::Record()); }
    bool start_array(std::size_t) { return Open(Json::List()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }

    // The key waits in the innermost open record until its value arrives, which may be after a
    // whole nested record has been built.
    bool key(std::string& text) {
        open_.back().key = std::move(text);
        return true;
    }

    bool parse_error(std::size_t, const std::string&, const std::exception& error) {
        const std::string_view message = error.what();
        const std::size_t line = message.find("line ");
        throw JsonError(std::string(message.substr(line == message.npos ? 0 : line)));
    }

private:
    struct Unfinished {
        Json value;
        std::string key;
        std::unordered_map<std::string, std::size_t> places;  // for speed: a save has records with thousands of keys
    };

    bool Open(Json value) {
        // Checked before opening, so 64 levels are accepted and the 65th throws.
        if (open_.size() == Json::deepest) throw JsonError("nested deeper than " + std::to_string(Json::deepest) + " levels");
        open_.push_back({std::move(value)});
        return true;
    }

    bool Close() {
        // The value must leave open_ before Put, which then adds it to the container around it, or
        // makes it the result if there is none.
        Json finished = std::move(open_.back().value);
        open_.pop_back();
        return Put(std::move(finished));
    }

    bool Put(Json value) {
        if (open_.empty()) {
            result = std::move(value);
        } else if (open_.back().value.IsList()) {
            open_.back().value.Add(std::move(value));
        } else {
            PutMember(open_.back(), std::move(value));
        }
        return true;
    }

    static void PutMember(Unfinished& record, Json value) {
        std::vector<JsonMember>& members = record.value.Members();
        // Copies the key into places, which is why it can be moved into the member afterwards. For
        // {"a": 1, "b": 2, "a": 3} the third value finds place 0, so "a" becomes 3 and stays
        // before "b".
        const auto [place, isNew] = record.places.try_emplace(record.key, members.size());
        if (isNew) members.push_back({std::move(record.key)});
        members[place->second].value = std::move(value);
    }

    // The containers around the current position, outermost first.
    std::vector<Unfinished> open_;
};

}  // namespace

Json Json::Parse(std::string_view text) {
    constexpr bool nothingMayFollow = true, withComments = true;
    ValueBuilder builder;
    // The returned bool isn't needed, because a syntax error leaves as a JsonError thrown from
    // parse_error.
    nlohmann::json::sax_parse(text.begin(), text.end(), &builder, nlohmann::json::input_format_t::json, nothingMayFollow, withComments);
    return std::move(builder.result);
}

}  // namespace tallivar
