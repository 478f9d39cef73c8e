/*
 * Shows the file bank of a box, followed by those it inherits, in one tree, and keeps the path
 * that the user accepts. Paths cross the dialog in two forms: macros are resolved on the way in,
 * to find the node, and put back on the way out if the check box asked for it. The choice is
 * copied in accept(), so the getters answer from that copy and not from the selection in the tree.
 */
#include "devgui/script/ZCBankDirSelectFileDialog.h"

#include "basegui/models/ZCTreeView.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/script/ZCBankDirModel.h"

#include <QCheckBox>
#include <QHBoxLayout>
#include <QHeaderView>

ZCBankDirSelectFileDialog::ZCBankDirSelectFileDialog(const ZCMapCaja* caja, bool, QWidget* parent)
    : SelectorArbol(tr("Scripts"), QStringLiteral("DlgBankDirSelectFile"), parent), m_caja(caja),
      m_modelo(new ZCBankDirModel(this)), m_macros(new QCheckBox(tr("Aplicar macros"), this))
{
    QList<const ZCBankDir*> bancos;
    // Without a box the list stays empty and so does the tree.
    if (caja) {
        QList<const ZCMapCaja*> heredadas;
        caja->GetAllCajasHeredadas(heredadas);
        bancos.append(&caja->GetBank());
        for (const ZCMapCaja* heredada : qAsConst(heredadas))
            bancos.append(&heredada->GetBank());
    }
    m_modelo->setBankDir(bancos);
    PonModelo(m_modelo);
    ZCBankDirModel::ReparteAncho(m_arbol->header());
    m_macros->setChecked(true);
    m_pLayoutBotones->insertWidget(0, m_macros);
    resize(520, 420);
    LoadSettings();
}

bool ZCBankDirSelectFileDialog::SePuedeElegir(const QModelIndex& index) const
{
    // A folder needs the permission and a parent, so the root folder of a bank cannot be chosen
    // even where folders can.
    const ZCBankItem* item = m_modelo->getBankItem(index);
    return item && (!item->EsCarpeta() || (m_bPermiteCarpetas && item->GetPadre()));
}

void ZCBankDirSelectFileDialog::accept()
{
    // Only an item that may be chosen replaces m_elegido; its path is taken as text, so the
    // getters need no item later.
    if (const ZCBankItem* item = SePuedeElegir(GetElegido()) ? m_modelo->getBankItem(GetElegido()) : nullptr) {
        m_elegido = item->GetFullPath();
        m_aplicaMacros = m_macros->isChecked();
    }
    SelectorArbol::accept();
}

void ZCBankDirSelectFileDialog::SelectItemByPath(const QString& path)
{
    // The macros are resolved in place, hence the copy.
    QString entera = path;
    if (m_caja)
        m_caja->ResolverMacrosJavaScript_Path(entera);
    Elige(m_modelo->GetIndexByPath(entera));
}

QString ZCBankDirSelectFileDialog::GetPathItemSelect() const
{
    QString path = m_elegido;
    if (m_caja && m_aplicaMacros)
        m_caja->PonerMacrosJavaScript_Path(path);
    return path;
}

QString ZCBankDirSelectFileDialog::GetDescripcionProjectItemSelect() const
{
    // The path begins with the key of its box: from "abc/menus/x.js" the section is "abc".
    const ZCMapCaja* suya = GetEstibador()->GetCaja(m_elegido.section(QLatin1Char('/'), 0, 0));
    return !suya || (m_aplicaMacros && suya == m_caja) ? QString() : suya->GetNombre();
}

#include "moc_ZCBankDirSelectFileDialog.cpp"
