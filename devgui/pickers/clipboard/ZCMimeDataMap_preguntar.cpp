/*
 * Proposes a substitute for each identifier that pasted objects use and asks the user to settle
 * them in a dialog. ResolverIds looks for an object of the same name in the boxes visible from the
 * destination and puts what it finds into the map of choices before the dialog is built, so the
 * model shows the proposals from the start. Proposals and edits both go straight into the caller's
 * map, so after a cancel it still holds them and the returned bool alone tells whether they count.
 */
#include "basegui/app/ZCDialog.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/editors/ZCLabelTextIcon.h"
#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "devgui/pickers/clipboard/ZCResolucionIdsDelegate.h"
#include "devgui/pickers/clipboard/ZCResolucionIdsModel.h"

#include <QHeaderView>
#include <QStyle>
#include <QVBoxLayout>

#include <algorithm>
#include <memory>

// What pasted objects use and their new place does not have.

QList<const ZCMapCaja*> GetCajasVisibles(const ZCMapCaja* caja)
{
    QList<const ZCMapCaja*> cajas{caja};
    caja->GetAllCajasHeredadas(cajas);
    // Boxes of the same site come first, otherwise the order stays: with caja in site A, A1 B1 A2
    // becomes A1 A2 B1. GetTocayo takes the first match, so this order is the priority.
    std::stable_partition(cajas.begin(), cajas.end(),
                          [caja](const ZCMapCaja* otra) { return otra->GetSitio() == caja->GetSitio(); });
    return cajas;
}

ZCIdentificadorRef GetTocayo(const ZCIdentificadorTotal& id, const QList<const ZCMapCaja*>& visibles)
{
    // Splits the identifier and puts its parts under the identifier of one box after another,
    // until an object of the same type answers to the result. An empty reference means that no box
    // has one.
    QString suya;
    QStringList partes;
    id.Partir(suya, partes);
    for (const ZCMapCaja* caja : visibles) {
        ZCIdentificadorRef ref;
        if (ref.Componer(caja->GetIdentificador(), partes) && GetEstibador()->GetObjeto(id.GetTipo(), ref))
            return ref;
    }
    return ZCIdentificadorRef();
}

bool ZCMimeDataMap::ResolverIds(const ZCUsuariosIds* usuarios, ZCResolucionIds* elegidos,
                                ZCContenedorMapObjetos* contenedor) const
{
    // Without a box there is nothing to search, and the dialog opens without proposals.
    if (const ZCMapCaja* caja = GetCajaDeContenedor(contenedor)) {
        const QList<const ZCMapCaja*> visibles = GetCajasVisibles(caja);
        for (auto it = usuarios->cbegin(); it != usuarios->cend(); ++it) {
            const ZCIdentificadorRef propuesta = GetTocayo(it.key(), visibles);
            // An empty reference in the map would read as a decision for none, so a failed search
            // must leave no entry.
            if (!propuesta.IsEmpty())
                elegidos->insert(it.key(), propuesta);
        }
    }

    // The main window is the parent, so without this owner the dialog would live on until that
    // window goes.
    const std::unique_ptr<QDialog> dialogo(CreaDialogoResolverIds(usuarios, elegidos, contenedor, GetMainWindow()));
    return dialogo->exec() == QDialog::Accepted;
}

QDialog* CreaDialogoResolverIds(const ZCUsuariosIds* usuarios, ZCResolucionIds* elegidos,
                                ZCContenedorMapObjetos* contenedor, QWidget* parent)
{
    auto* dialogo =
        new ZCDialog(ZCMimeDataMap::tr("Resolución de identificadores"), parent, QStringLiteral("DlgResolverIds"));
    const QStyle* estilo = dialogo->style();
    auto* cabecera = new ZCLabelTextIcon;
    const int lado = estilo->pixelMetric(QStyle::PM_LargeIconSize);
    cabecera->setIcono(estilo->standardIcon(QStyle::SP_MessageBoxQuestion).pixmap(lado, lado));
    cabecera->setTexto(ZCMimeDataMap::tr("Los objetos pegados tienen referencias sin resolver.\n"
                                         "Si lo desea, puede elegir los objetos que las sustituyen."));
    cabecera->setContentsMargins(
        estilo->pixelMetric(QStyle::PM_LayoutLeftMargin), estilo->pixelMetric(QStyle::PM_LayoutTopMargin),
        estilo->pixelMetric(QStyle::PM_LayoutRightMargin), estilo->pixelMetric(QStyle::PM_LayoutBottomMargin));

    auto* model = new ZCResolucionIdsModel(dialogo);
    model->Init(usuarios, elegidos, contenedor);
    auto* arbol = new ZCTreeView;
    arbol->setItemDelegate(new ZCResolucionIdsDelegate(arbol));
    arbol->setModel(model);
    // These include the change of the current row, so walking through the tree opens lists; the
    // delegate has to cope with that.
    arbol->setEditTriggers(QAbstractItemView::AllEditTriggers);

    dialogo->AseguraMainLayout()->addWidget(cabecera);
    dialogo->AseguraMainLayout()->addWidget(arbol);
    dialogo->AddBotonesAceptarCancelar();
    dialogo->resize(dialogo->fontMetrics().averageCharWidth() * 100, dialogo->sizeHint().height() * 3 / 2);
    dialogo->LoadSettings();
    // Comes last because LoadSettings may change the width that is halved here.
    arbol->header()->resizeSection(0, dialogo->width() / 2);
    return dialogo;
}
