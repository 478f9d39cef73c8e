#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

#include <QStringList>

/// A set of bits, shown by their names and ticked in a list.
class ZCEditBrowserEstilos : public ZLineEditBrowser
{
    Q_OBJECT
    Q_PROPERTY(uint estilos READ getEstilos)
public:
    explicit ZCEditBrowserEstilos(QWidget* parent = nullptr);

    /// The name of bit i is the i-th. Only the offered bits can be changed; the others keep their value.
    void setEstilos(uint estilos, const QStringList& nombres, uint ofrecidos);
    uint getEstilos() const { return m_estilos; }

protected:
    void onPressBrowser() override;

private:
    QString Descripcion() const;

    uint m_estilos = 0;
    uint m_ofrecidos = 0;
    QStringList m_nombres;
};
