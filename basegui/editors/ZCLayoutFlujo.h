#pragma once

#include <QLayout>

/// Puts widgets side by side and goes on in the next row when one is full.
class ZCLayoutFlujo : public QLayout
{
    Q_OBJECT
public:
    explicit ZCLayoutFlujo(QWidget* pParent = nullptr) : QLayout(pParent) { setContentsMargins(0, 0, 0, 0); }
    ~ZCLayoutFlujo() override;

    void addItem(QLayoutItem* pItem) override { m_aItems.append(pItem); }
    int count() const override { return m_aItems.size(); }
    QLayoutItem* itemAt(int n) const override { return m_aItems.value(n, nullptr); }
    QLayoutItem* takeAt(int n) override { return n >= 0 && n < m_aItems.size() ? m_aItems.takeAt(n) : nullptr; }
    Qt::Orientations expandingDirections() const override { return Qt::Orientations(); }
    bool hasHeightForWidth() const override { return true; }
    int heightForWidth(int nAncho) const override { return Coloca(QRect(0, 0, nAncho, 0), false); }
    QSize sizeHint() const override { return minimumSize(); }
    QSize minimumSize() const override;
    void setGeometry(const QRect& rect) override;

private:
    /// Returns the height that is needed.
    int Coloca(const QRect& rect, bool bMueve) const;

    QList<QLayoutItem*> m_aItems;
};
