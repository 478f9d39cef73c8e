#pragma once

#include "clientgui/forms/lookup/ZEditorMaestro.h"

#include <memory>

class ZCZintraRegisterListObjectForScript;
class ZRegister;

/// Finds a record of any table. What becomes of it, a formula of its object says.
class ZDataCatcherEdit : public ZEditorMaestro
{
    Q_OBJECT
public:
    explicit ZDataCatcherEdit(QWidget* padre);
    ~ZDataCatcherEdit() override;

    /// For a control or a column.
    void Init(const ZCMapObjeto* objeto, ZCProcesador*);
    /// Null empties it.
    void SetFicha(ZCFicha*);
    /// Null while it has no table.
    ZCClientFicha* GetFicha() const { return m_maestro.get(); }

public slots:
    bool getRegister(ZRegister* pRegister);
    bool setRegister(ZRegister* pRegister);
    /// From now on one of these records is chosen; nothing for a list of another table.
    void setRegisterList(ZCZintraRegisterListObjectForScript* pZRL);
    bool hasRegisterList() { return TieneLista(); }
    void cancelRegisterList();

protected:
    ZCClientFicha* GetMaestro() override { return m_maestro.get(); }
    void Elegido() override {}
    bool BuscaTexto(const QString& texto, bool comienzo) override;
    bool Avanza(int pasos) override;
    /// A control that writes nothing into its form is a mere search, and what leads nowhere goes.
    bool SeConserva() const override;

private:
    std::unique_ptr<ZCClientFicha> m_maestro;
};
