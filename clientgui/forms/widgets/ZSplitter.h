#pragma once

#include "clientgui/forms/widgets/ContenedorFormularios.h"

#include <QSplitter>

/// Forms side by side, which scripts add and remove.
class ZSplitter : public QSplitter
{
    Q_OBJECT
    Q_PROPERTY(int count READ count)
public:
    explicit ZSplitter(QWidget* padre = nullptr) : QSplitter(padre) {}

public slots:
    QWidget* form(int nIndex) { return widget(nIndex); }
    QWidget* form(QString szIdRefForm) { return widget(findForm(szIdRefForm)); }
    int findForm(QString szIdRefForm) { return BuscaFormulario(this, szIdRefForm); }
    int findForm(QWidget* pForm) { return indexOf(pForm); }
    QWidget* addForm(QString szIdRefForm) { return insertForm(count(), szIdRefForm); }
    /// Null when there is no such form.
    QWidget* insertForm(int nIndex, QString szIdRefForm);
    void removeForm(int nIndex);
};
