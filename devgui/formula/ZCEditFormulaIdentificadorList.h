#pragma once

#include "core/model/ZCFormula.h"

#include <QIcon>
#include <QPair>
#include <QVariant>
#include <QWidget>

class QTreeWidgetItem;
class ZCFormulaIdentificadorListDelegate;
class ZCMapObjeto;
class ZCTreeWidget;

/// Pairs of an identifier and a formula as rows below a title, to be added, deleted and moved. Whoever owns it reads
/// `m_aFormulas` after each change.
class ZCEditFormulaIdentificadorList : public QWidget
{
    Q_OBJECT
public:
    using Par = QPair<ZCIdentificadorPrimario, ZCFormula>;

    ZCEditFormulaIdentificadorList(const QString& titulo, const QIcon& icono, QWidget* parent = nullptr);

    /// The object whose formulas they are, the table whose fields they may use, and the identifiers to choose from.
    void reInit(const QList<Par>& pares, const ZCMapObjeto* origen, const ZCMapObjeto* destino,
                const QList<QVariant>& valores);
    /// Whether people can change the list; at first they can.
    void SetEditable(bool);
    /// -1 when no pair is current.
    int GetCurrentItem() const;
    /// With the first identifier that is not used yet; nothing when all are. Told by `itemModificado`.
    void NewItem();
    // These tell nobody; outside the list they do nothing.
    void DeleteItem(int row);
    void SubirItem(int row);
    void BajarItem(int row);

    QList<Par> m_aFormulas;

signals:
    /// An edit is stored in `m_aFormulas`.
    void itemModificado();
    void currentItemChanged();

protected:
    virtual void SetIdentificadorFormulaToItem(const Par& par, QTreeWidgetItem* item);

protected slots:
    void onItemChanged(QTreeWidgetItem* item, int column);

private:
    QTreeWidgetItem* AnadeFila(const Par& par);
    void Intercambia(int row, int con);

    ZCTreeWidget* m_arbol;
    ZCFormulaIdentificadorListDelegate* m_delegado;
    QTreeWidgetItem* m_raiz = nullptr;
    QString m_titulo;
    QIcon m_icono;
    bool m_rellenando = false; ///< the rows follow the pairs, not the other way round
};
