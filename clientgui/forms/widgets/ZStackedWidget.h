#pragma once

#include "clientgui/forms/widgets/ContenedorFormularios.h"

#include <QStackedWidget>

/// Forms of which one is seen, which scripts add and remove.
class ZStackedWidget : public QStackedWidget
{
    Q_OBJECT
public:
    explicit ZStackedWidget(QWidget* padre = nullptr) : QStackedWidget(padre) {}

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
