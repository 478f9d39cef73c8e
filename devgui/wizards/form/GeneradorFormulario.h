#pragma once

#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

#include <QRect>
#include <QSet>

/// One run of `mapwizard_CreateFormulario`. The functions are called in their order here. What a client makes of the
/// form depends on its geometry: layouts hold the controls that lie within their rectangles.
class GeneradorFormulario
{
public:
    using InfoBloque = ZCNuevoFormularioWizard::tagInfoBloque;
    using InfoCampo = ZCNuevoFormularioWizard::tagInfoBloqueCampoControl;
    using InfoBotones = ZCNuevoFormularioWizard::tagInfoBotones;

    ZCMapObjeto* formulario = nullptr;
    int plantilla = 0;
    bool layouts = false;
    int posicionBotones = 0;
    QList<InfoBloque> infos;
    int alineacionH = -1;
    int alineacionV = -1;

    void CreaBloques();
    void ColocaBloques();
    void CreaBotones(const QList<InfoBotones>&);
    void ColocaControles();
    void CreaLayouts();
    void OrdenaControles();

private:
    /// Controls lie relative to their block until `ColocaControles`.
    struct Bloque
    {
        QRect lugar;
        QList<ZCMapObjeto*> controles;
    };
    static constexpr int hueco = 9;

    /// The row of a field at `punto`, which moves on to the next row. `ocupado` grows with it.
    void CreaFila(Bloque&, const InfoBloque&, const InfoCampo&, int anchoEtiquetas, QPoint& punto, QSize& ocupado);
    void CreaFilaEnlazada(Bloque&, const InfoBloque&, const InfoCampo&, int anchoEtiquetas, QPoint& punto,
                          QSize& ocupado);
    ZCMapObjeto* CreaControl(Bloque&, EMITipoControl, const ZCMapObjeto* campo, const QByteArray& camino,
                             const QPoint& donde, int anchoEtiquetas, QSize& tamano);
    /// A list to choose from, of the items or records to which a field of the table links; for a link of another
    /// record, what that one has.
    ZCMapObjeto* CreaEleccion(Bloque&, const ZCMapObjeto* enlace, const QByteArray& camino, const QPoint& donde,
                              QSize& tamano);
    ZCMapObjeto* CreaLayout(EMITipoLayout, const QRect&, const QString& id = QString());
    void ColocaBotones(const QSize&);
    void EligeLayout();

    QList<Bloque> m_bloques; ///< that of the buttons is the last
    QSet<const ZCMapObjeto*> m_estirables;
    ZCMapObjeto* m_layoutBotones = nullptr;
    ZCMapObjeto* m_primerLayout = nullptr;
    QSize m_tamano;
};
