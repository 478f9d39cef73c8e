#pragma once

#include "basegui/models/ZCModel.h"

#include <QList>

class ZCInstancia;
class ZCInstanciaApp;
class ZCInstanciaDatos;

/// Names and logos of installed instances. They stay the caller's, who keeps the list as it is meanwhile.
class ZCInstanciasSelectModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCInstanciasSelectModel(QObject* parent);

    void SetInstanciasDatos(const QList<ZCInstanciaDatos>*);
    void SetInstanciasApp(const QList<ZCInstanciaApp>*);
    /// What another model shows.
    void SetInstancias(const ZCInstanciasSelectModel& otro);

    const ZCInstancia* GetInstancia(const QModelIndex&) const;
    ZCInstancia* GetInstancia(const QModelIndex&);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

private:
    void PonInstancias(const QList<ZCInstancia*>&);

    QList<ZCInstancia*> m_instancias;
};
