#pragma once

#include "core/model/ZCImagen.h"

#include <QColor>
#include <QPoint>

class ZCImageEditorCanvas;

/// An edit of a picture, with what it takes to undo it: all of the picture, the piece that was drawn on, or another
/// operation. Applying it keeps the opposite, so one record serves undo and redo.
class ZCImageEditorOperacion
{
public:
    enum EOperacionImagen {
        opNinguna = 0,
        opLapiz,
        opPincel,
        opRellenar,
        opGoma,
        opRectangulo,
        opImportar,
        opFormato,
        opPropiedades,
        opEspejoHorizontal,
        opEspejoVertical,
        opGirarIzquierda,
        opGirarDerecha,
        opPegar,
        opCortar,
        opNumeroDeOperaciones
    };
    enum ETipoInfoDeshacer { infoNinguna = 0, infoImagen = 1, infoTrozo = 2, infoPixel = 3, infoInversa = 4 };

    /// `antes` is the picture before a stroke, `trozo` what the stroke has touched. Other operations are recorded
    /// before they change the picture; `entera` keeps all of it where the opposite would not do.
    ZCImageEditorOperacion(const ZCImageEditorCanvas& lienzo, EOperacionImagen operacion, const QImage& antes,
                           const QRect& trozo, bool entera);

    static ETipoInfoDeshacer CalculaTipoInfoDeshacer(EOperacionImagen operacion, const QRect& trozo);
    void AplicaOperacion(ZCImageEditorCanvas&);

    EOperacionImagen GetOperacion() const { return m_operacion; }
    /// The path of its picture, which need not exist.
    QString GetIconoOperacion() const;
    QString GetDescripcionOperacion() const;

private:
    void Guarda(const ZCImageEditorCanvas&, const QImage& de, const QRect& trozo);

    EOperacionImagen m_operacion;
    ETipoInfoDeshacer m_tipo;
    ZCImagen m_imagen; ///< all of it, with its format
    QImage m_trozo;
    QPoint m_donde;
    EOperacionImagen m_inversa = opNinguna;
};
