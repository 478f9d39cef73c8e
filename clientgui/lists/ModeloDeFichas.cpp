/*
 * Serves the records of a list to item views, one row for each position in the processor's list.
 * Texts and pictures come from a ContenidoDeFichas, which is asked by row and by the place of the
 * formula given in Init. When it has read further rows, its signal becomes dataChanged and the
 * views fetch them again. Until Init has set a processor the model is empty.
 */
#include "clientgui/lists/ModeloDeFichas.h"

#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Dibujo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPainter>

ModeloDeFichas::ModeloDeFichas(QObject* padre) : QAbstractListModel(padre), m_contenido(new ContenidoDeFichas(this))
{
    connect(m_contenido, &ContenidoDeFichas::leidas, this,
            [this](int primera, int ultima) { emit dataChanged(index(primera), index(ultima)); });
}

void ModeloDeFichas::Init(ZCProcesadorListaClient* procesador, const ZCFormula& texto, const ZCFormula& icono,
                          const ZCMapObjeto* dibujoVacio, const QSize& tamano)
{
    beginResetModel();
    m_procesador = procesador;
    m_conIconos = icono.GetTipo() == ZCFormula::campo || icono.GetTipo() == ZCFormula::ruta;
    if (texto.GetTipo() == ZCFormula::campo)
        m_campo = texto.GetTextoCompacto().mid(1);
    // Drops the leading mark: "#NAME" leaves "NAME", which match passes on to FilaTecleada.
    m_tamano = tamano;
    if (dibujoVacio)
        GetIconoDibujo(dibujoVacio, m_vacio);
    if (m_vacio.isNull())
        m_vacio = GetGestorRecursos()->GetIcono(moDibujo);
    // The longer side counts: for 32 x 48 it is 48. Fitting the picture into both measures is left
    // to IconoCentrado.
    if (!tamano.isEmpty())
        m_contenido->SetLado(qMax(tamano.width(), tamano.height()));
    m_contenido->Init(procesador, {texto, icono});
    endResetModel();
}

void ModeloDeFichas::Recarga()
{
    beginResetModel();
    m_contenido->Recarga();
    endResetModel();
}

int ModeloDeFichas::rowCount(const QModelIndex& padre) const
{
    // The list is flat, so an item has no rows below it.
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count());
}

/// All as large as the empty one, so that the texts stand in line.
static QIcon IconoCentrado(const QImage& imagen, const QSize& tamano)
{
    QImage lienzo(tamano, QImage::Format_ARGB32_Premultiplied);
    lienzo.fill(Qt::transparent);
    const bool cabe = imagen.width() <= tamano.width() && imagen.height() <= tamano.height();
    // Small pictures keep their size, larger ones shrink in proportion: 100 x 50 in 32 x 32
    // becomes 32 x 16 and is drawn at 0, 8.
    const QImage ajustada = cabe ? imagen : imagen.scaled(tamano, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    // The painter is a temporary and ends with this statement, so the canvas is no longer being
    // painted on when it is converted.
    QPainter(&lienzo).drawImage((tamano.width() - ajustada.width()) / 2, (tamano.height() - ajustada.height()) / 2,
                                ajustada);
    return QIcon(QPixmap::fromImage(lienzo));
}

QVariant ModeloDeFichas::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    if (rol == Qt::DisplayRole)
        return m_contenido->Get(indice.row(), Texto);
    if (rol == Qt::SizeHintRole && m_tamanoItem.isValid())
        return m_tamanoItem;
    // A size hint without a set size also ends here, with an empty value that leaves the measuring
    // to the view.
    if ((rol != Qt::DecorationRole && rol != RolImagen) || !m_conIconos)
        return {};
    const QImage imagen = m_contenido->Get(indice.row(), Icono).value<QImage>();
    if (rol == RolImagen)
        return imagen;
    return imagen.isNull() ? m_vacio : IconoCentrado(imagen, m_tamano);
}

QModelIndexList ModeloDeFichas::match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                                      Qt::MatchFlags como) const
{
    return FilaTecleada(*this, m_procesador, m_campo, QAbstractListModel::match(desde, rol, valor, cuantas, como),
                        desde, rol, valor, como);
}

#include "moc_ModeloDeFichas.cpp"
