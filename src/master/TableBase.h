// What the master manager and the tools know of a table without knowing its records.
#pragma once

#include "platform/Type.h"
#include "utility/Cipher.h"

namespace ziz::Master {

/// Table files are enciphered with it, if there is one.
using MasterKey = std::optional<AesCryptoKey>;

class TableBase
{
public:
    virtual ~TableBase() = default;

    virtual std::string_view GetFileName() const = 0;
    virtual Type const& GetRecordType() const = 0;
    virtual size_t GetCount() const = 0;
    virtual void const* GetRow(size_t index) const = 0;
    virtual std::string GetKeyText(size_t index) const = 0;

    /// New rows, which count from `Install` on. Two rows with one key are an error.
    using Content = std::shared_ptr<void>;
    virtual Content ReadText(std::string_view text, std::string_view fileName) const = 0;
    virtual void Install(Content content) = 0;

    /// Makes such rows from the content of a table file on whatever thread, even when the table has ended meanwhile.
    using FileReader = std::function<Content(ByteView file, MasterKey const& key)>;
    virtual FileReader GetFileReader() const = 0;
    virtual Bytes WriteFile(MasterKey const& key) const = 0;

    /// Builds what is derived from the rows. Runs when every table is loaded, so it may read the others.
    virtual void OnSetup() {}
    /// Drops what OnSetup built.
    virtual void Refresh() {}

    /// Whoever still shows a replaced row goes on reading it until the next return to the title.
    static void DropReplacedRows() { replaced.clear(); }

    /// Changes whenever rows of any table do.
    static uint64_t Generation() { return generation; }

protected:
    static void Replace(Content old)
    {
        ++generation;
        replaced.push_back(std::move(old));
    }

private:
    inline static std::vector<Content> replaced;
    inline static uint64_t generation = 0;
};

}
