#pragma once

#include "engine/content/Fields.h"

#include <string>

namespace Engine {

// Records as JSON text: described fields by name, compact, in the order of their description,
// enumerations as numbers. Reading tolerates unknown keys and leaves missing fields as they are.
class JsonRecord
{
public:
    template <class T> static std::string Write(const T& record)
    {
        return WriteWith([&record](Fields& fields) { fields.Value(const_cast<T&>(record)); });
    }
    // False when the text does not parse or a field has another type; the record is then untouched.
    template <class T> static bool Read(const std::string& text, T& record)
    {
        T read = record;
        if (!ReadWith(text, [&read](Fields& fields) { fields.Value(read); }))
            return false;
        record = std::move(read);
        return true;
    }

private:
    static std::string WriteWith(const std::function<void(Fields&)>& describe);
    static bool ReadWith(const std::string& text, const std::function<void(Fields&)>& describe);
};

} // namespace Engine
