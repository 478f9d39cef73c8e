#pragma once

#include <QLayout>

/// Puts widgets side by side and goes on in the next row when one is full.
class ZCLayoutFlujo : public QLayout
{
    Q_OBJECT
public:
    explicit ZCLayoutFlujo(QWidget* parent = nullptr) : QLayout(parent) { setContentsMargins(0, 0, 0, 0); }
    ~ZCLayoutFlujo() override;

    void addItem(QLayoutItem* item) override { m_items.append(item); }
    int count() const override { return m_items.size(); }
    QLayoutItem* itemAt(int n) const override { return m_items.value(n, nullptr); }
    QLayoutItem* takeAt(int n) override { return n >= 0 && n < m_items.size() ? m_items.takeAt(n) : nullptr; }
    Qt::Orientations expandingDirections() const override { return Qt::Orientations(); }
    bool hasHeightForWidth() const override { return true; }
    int heightForWidth(int ancho) const override { return Coloca(QRect(0, 0, ancho, 0), false); }
    QSize sizeHint() const override { return minimumSize(); }
    QSize minimumSize() const override;
    void setGeometry(const QRect& rect) override;

private:
    /// Returns the height that is needed.
    int Coloca(const QRect& rect, bool mueve) const;

    QList<QLayoutItem*> m_items;
};
