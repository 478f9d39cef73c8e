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
    void setEstilos(uint uEstilos, const QStringList& nombres, uint uOfrecidos);
    uint getEstilos() const { return m_uEstilos; }

protected:
    void onPressBrowser() override;

private:
    QString Descripcion() const;

    uint m_uEstilos = 0;
    uint m_uOfrecidos = 0;
    QStringList m_nombres;
};
