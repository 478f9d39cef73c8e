/*
 * Fills a flat list with the drawings of one box and gives the view a name, a thumbnail and a
 * tooltip for a row. SetCaja empties the tree, and CargarNodo puts the rows back when the root is
 * next loaded. The rows carry plain object pointers, which data dereferences, so the model has to
 * be reset before a drawing in it is destroyed.
 */
#include "devgui/explorer/inspectors/ZCInspectorDibujosModel.h"

#include "core/kinds/Dibujo.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <QPainter>

static constexpr int ladoMiniatura = 128;

ZCInspectorDibujosModel::ZCInspectorDibujosModel(ZCMapCaja* caja, bool conHerencia, QObject* parent)
    : ZCTreeModel(parent), m_caja(caja), m_conHerencia(conHerencia)
{
    m_titulosColumnas = QStringList{QStringLiteral("ID")};
}

void ZCInspectorDibujosModel::SetCaja(ZCMapCaja* caja)
{
    // Setting the same box again is how the list is read afresh. The thumbnails are dropped with
    // the rows, so the cache does not grow from box to box.
    beginResetModel();
    m_caja = caja;
    m_miniaturas.clear();
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCInspectorDibujosModel::CargarNodo(ZCTreeItem* item) const
{
    if (item != m_raizArbol || !m_caja)
        return;
    QList<const ZCMapObjeto*> dibujos;
    if (m_conHerencia)
        m_caja->GetAllObjetos(moDibujo, dibujos);
    else
        m_caja->GetObjetos(moDibujo, dibujos);
    // A drawing has nothing below it here, so its row counts as loaded from the start.
    for (const ZCMapObjeto* dibujo : qAsConst(dibujos))
        item->AddChild(const_cast<ZCMapObjeto*>(dibujo), 0)->SetCargado(true);
}

ZCMapObjeto* ZCInspectorDibujosModel::GetMapObjeto(const QModelIndex& index)
{
    return m_caja && index.isValid() ? static_cast<ZCMapObjeto*>(GetItem(index)->GetData()) : nullptr;
}

/// At its own size in the middle of a white square, or made smaller to fit.
static QPixmap Miniatura(const QImage& imagen)
{
    if (imagen.size() == QSize(ladoMiniatura, ladoMiniatura))
        return QPixmap::fromImage(imagen);
    const QSize cuadro(ladoMiniatura, ladoMiniatura);
    const bool cabe = imagen.width() <= ladoMiniatura && imagen.height() <= ladoMiniatura;
    // An image of 200x100 becomes 128x64 and is drawn at (0, 32); one of 48x48 keeps its size and
    // lands at (40, 40).
    const QImage copia = cabe ? imagen : imagen.scaled(cuadro, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    QImage fondo(cuadro, QImage::Format_ARGB32);
    fondo.fill(Qt::white);
    QPainter pintor(&fondo);
    pintor.drawImage(
        QRect(QPoint((ladoMiniatura - copia.width()) / 2, (ladoMiniatura - copia.height()) / 2), copia.size()), copia);
    pintor.end();
    return QPixmap::fromImage(fondo);
}

QVariant ZCInspectorDibujosModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || !m_caja)
        return {};
    const auto* dibujo = static_cast<const ZCMapObjeto*>(GetItem(index)->GetData());
    // Inherited drawings come from several boxes, so there the full ID tells them apart.
    if (role == Qt::DisplayRole)
        return m_conHerencia ? dibujo->GetFullID().ObtenerIDLegible() : dibujo->GetIdentificador().GetTexto();
    if (role != Qt::ToolTipRole && role != Qt::DecorationRole)
        return {};
    const ZCImagen* imagen = GetImagenDibujo(dibujo);
    if (role == Qt::DecorationRole) {
        if (!imagen || imagen->isNull())
            return {};
        // The lookup inserts a null pixmap for a new key, and that null is the sign that the
        // thumbnail has yet to be made. Images with the same cache key share one thumbnail.
        QPixmap& miniatura = m_miniaturas[imagen->GetImage().cacheKey()];
        if (miniatura.isNull())
            miniatura = Miniatura(imagen->GetImage());
        return miniatura;
    }
    // Without an image the size reads 0x0 and the format line is left out.
    QString texto = tr("Tamaño: %1x%2").arg(imagen ? imagen->width() : 0).arg(imagen ? imagen->height() : 0);
    const QString formato = imagen ? ZCImagen::getNombreFormato(imagen->getFormato()) : QString();
    if (!formato.isEmpty())
        texto += tr("\nFormato: %1").arg(formato);
    return texto;
}

#include "moc_ZCInspectorDibujosModel.cpp"
