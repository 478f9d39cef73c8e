#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QFrame>
#include <QPointer>

class QVBoxLayout;

/// A data view with a preview of what it will show: a grid, a form, or else the name of the object.
class ZCCtrlEdicionPVC : public QFrame
{
    Q_OBJECT
public:
    explicit ZCCtrlEdicionPVC(QWidget* padre);

    /// Also with the same control again, after a change.
    void Init(const ZCMapObjeto* control);
    /// What is previewed; null for nothing.
    ZCMapObjeto* GetVista() const { return m_vista; }
    QSize sizeHint() const override;

private:
    QWidget* CreaInterior();
    QWidget* CreaRejilla(ZCMapObjeto* rejilla);
    QWidget* CreaRotulo(const ZCMapObjeto* vista);

    QPointer<const ZCMapObjeto> m_control;
    QPointer<ZCMapObjeto> m_vista;
    QVBoxLayout* m_caja;
    QPointer<QWidget> m_interior;
};
