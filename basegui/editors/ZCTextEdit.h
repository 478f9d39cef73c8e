#pragma once

#include "basegui/editors/ZCLetras.h"
#include "basegui/editors/ZCTecleado.h"

#include <QTextEdit>

/// Editor of many lines, in which Tab can move the focus (`setTabChangesFocus`). When it knows what its field can hold,
/// everything else stays, marked as wrong.
class ZCTextEdit : public QTextEdit, public ZCTecleado
{
    Q_OBJECT
public:
    explicit ZCTextEdit(QWidget* parent = nullptr) : QTextEdit(parent) {}

    void SetLetras(const ZCLetras&);
    QString GetMotivo() const override;

    /// So many lines are its usual height; 0 for that of Qt.
    void SetLineas(int lineas);
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    /// Its text comes from records: see ZCDocumento.
    QVariant loadResource(int tipo, const QUrl&) override;

protected:
    void insertFromMimeData(const QMimeData*) override;

private:
    int AltoLineas(int lineas) const;

    int m_lineas = 0;
    ZCLetras m_letras;
};
