#include "tests/vectors/Vector.h"

#include "core/corelib/Base64.h"
#include "core/corelib/Hex.h"
#include "engine/base/Json.h"

namespace
{
std::string DecodeHex(std::string_view text)
{
    std::string bytes;
    for (std::size_t i = 0; i < text.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
    return bytes;
}

void Compare(std::string_view name, std::string_view expected, std::string_view result)
{
    if (expected != result)
        throw Vector::Mismatch(std::string(name) + " is " + std::string(result) + " instead of " +
                               std::string(expected));
}
} // namespace

std::map<std::string_view, Vector::Check>& Vector::Checks()
{
    static std::map<std::string_view, Check> checks;
    return checks;
}

void Vector::Try(simdjson::dom::element json, simdjson::dom::element file)
{
    const std::string_view kind = json["kind"];
    const auto check = Checks().find(kind);
    if (check == Checks().end())
        throw Mismatch("nothing tries the kind " + std::string(kind));

    Vector vector;
    vector._file = file;
    vector._input = json["input"];
    vector._expected = json["expected"];
    bool errorExpected = false;
    if (vector._expected["error"].get(errorExpected) == simdjson::SUCCESS && !errorExpected)
        vector._compared.insert("error");

    try
    {
        check->second(vector);
    }
    catch (const Mismatch&)
    {
        throw;
    }
    catch (const std::exception& failure)
    {
        if (!errorExpected)
            throw Mismatch(std::string("failed: ") + failure.what());
        vector._compared.insert("error");
    }
    for (const auto& [name, value] : vector._expected)
        if (!vector._compared.contains(name))
            throw Mismatch(name == "error" ? "succeeded instead of failing" : std::string(name) + " was not compared");
}

simdjson::dom::element Vector::Input(std::string_view name) const
{
    simdjson::dom::element value;
    if (_input[name].get(value) != simdjson::SUCCESS)
        throw Mismatch("has no input " + std::string(name));
    return value;
}

std::string Vector::Text(std::string_view name) const
{
    const std::string_view text = Input(name);
    return name.ends_with("Hex")      ? DecodeHex(text)
           : name.ends_with("Base64") ? Base64::Decode(std::string(text))
                                      : std::string(text);
}

std::int64_t Vector::Number(std::string_view name) const
{
    return Input(name);
}

simdjson::dom::element Vector::Expected(std::string_view name)
{
    simdjson::dom::element value;
    if (_expected[name].get(value) != simdjson::SUCCESS)
        throw Mismatch("gave " + std::string(name) + ", which is not expected");
    _compared.emplace(name);
    return value;
}

void Vector::Expect(std::string_view name, std::string_view result)
{
    const std::string_view expected = Expected(name);
    Compare(name, expected,
            name.ends_with("Hex")      ? Hex::Encode(result)
            : name.ends_with("Base64") ? Base64::Encode(result)
                                       : std::string(result));
}

void Vector::Expect(std::string_view name, std::int64_t result)
{
    const std::int64_t expected = Expected(name);
    Compare(name, std::to_string(expected), std::to_string(result));
}

void Vector::ExpectList(std::string_view name, const std::vector<int>& result)
{
    ExpectJson(name, fmt::format("[{}]", fmt::join(result, ",")));
}

void Vector::ExpectList(std::string_view name, const std::vector<std::string>& result)
{
    ExpectJson(name, fmt::format("[{}]", fmt::join(result | std::views::transform(QuoteJson), ",")));
}

void Vector::ExpectJson(std::string_view name, std::string_view result)
{
    simdjson::dom::parser parser;
    const simdjson::dom::element parsed = parser.parse(result.data(), result.size());
    Compare(name, simdjson::minify(Expected(name)), simdjson::minify(parsed));
}
