#include "platform/world/render/SpriteBuffer.h"

namespace platform {

SpriteBuffer::SpriteBuffer()
{
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    for (uint32_t i = 0; i < 4; ++i)
    {
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, 4, GL_FLOAT, false, sizeof(Sprite3D), reinterpret_cast<void const*>(i * sizeof(glm::vec4)));
    }
}

void SpriteBuffer::Fill(std::initializer_list<std::vector<Sprite3D> const*> lists)
{
    filled.clear();
    for (auto const* list : lists)
        for (auto const& sprite : *list)
            filled.insert(filled.end(), 4, sprite);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(filled.size() * sizeof(Sprite3D)), filled.data(), GL_STREAM_DRAW);
    Index(filled.size());
}

/// Two triangles for each piece; the list only ever grows.
void SpriteBuffer::Index(size_t count)
{
    if (count <= indexed)
        return;
    indexed = count * 2;
    std::vector<uint32_t> list;
    for (uint32_t first = 0; first < indexed; first += 4)
        list.insert(list.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(list.size() * sizeof list[0]), list.data(), GL_STATIC_DRAW);
}

void SpriteBuffer::Draw() const
{
    glBindVertexArray(array);
    glDrawElements(GL_TRIANGLES, int(filled.size()) / 4 * 6, GL_UNSIGNED_INT, nullptr);
}

}
