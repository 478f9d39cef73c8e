#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QSplitter>

class QLabel;
class ZCSeccionInforme;
class ZCTrackerContenedor;
class ZCWidgetReglaInforme;

/// One section in the designer of reports: its title, its rulers and its canvas, and an empty filler at the right,
/// whose handle changes the width.
class ZCWidgetSeccionInforme : public QSplitter
{
    Q_OBJECT
public:
    /// Empty until ActualizaSeccion. The first one also has the ruler at the top, which measures whatever section is
    /// current.
    ZCWidgetSeccionInforme(ZCMapObjeto* seccion, int anchoRelleno, bool primera, QWidget* padre = nullptr);

    ZCMapObjeto* GetSeccion() const { return m_seccion; }
    /// The section's identifier, also after the section has gone.
    const ZCIdentificadorPrimario& GetIdentificador() const { return m_id; }
    /// An undo has made the section anew. Null lets go of it.
    void SetSeccion(ZCMapObjeto*);

    ZCTrackerContenedor* GetTracker() const { return m_tracker; }
    ZCSeccionInforme* GetLienzo() const { return m_lienzo; }
    ZCWidgetReglaInforme* GetReglaArriba() const { return m_reglaArriba; }
    ZCWidgetReglaInforme* GetReglaIzquierda() const { return m_reglaIzquierda; }
    QWidget* GetRelleno() const { return m_relleno; }

    /// Lays the pane out for the size of its section; `completa` makes its controls anew, too.
    void ActualizaSeccion(bool completa);
    /// How large the part with the canvas has to be.
    QSize CalculaSizeContenido() const;
    void EnsanchaRelleno(int pixels);
    /// The section takes the size that a handle has given the canvas.
    void EscribeSize();
    void MuestraFoco(bool);

private:
    QPointer<ZCMapObjeto> m_seccion;
    ZCIdentificadorPrimario m_id;
    ZCTrackerContenedor* m_tracker;
    ZCSeccionInforme* m_lienzo;
    ZCWidgetReglaInforme* m_reglaArriba = nullptr;
    ZCWidgetReglaInforme* m_reglaIzquierda;
    QLabel* m_titulo;
    QWidget* m_contenido;
    QWidget* m_relleno;
    int m_anchoRelleno;
};
