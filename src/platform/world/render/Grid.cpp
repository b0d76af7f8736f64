#include "platform/world/render/Grid.h"

namespace platform {

Grid::Grid(int columns, int rows, glm::vec2 (*place)(float, float))
{
    std::vector<glm::vec2> corners;
    std::vector<uint32_t> triangles;
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column)
        {
            corners.push_back(place(float(column) / float(columns), float(row) / float(rows)));
            auto const at = uint32_t(row * (columns + 1) + column), above = at + uint32_t(columns) + 1;
            if (row < rows && column < columns)
                triangles.insert(triangles.end(), {at, at + 1, above + 1, at, above + 1, above});
        }
    size = int(triangles.size());
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, points);
    glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(corners.size() * sizeof corners[0]), corners.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(triangles.size() * sizeof triangles[0]), triangles.data(), GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
}

void Grid::Draw() const
{
    glBindVertexArray(array);
    glDrawElements(GL_TRIANGLES, size, GL_UNSIGNED_INT, nullptr);
}

}
